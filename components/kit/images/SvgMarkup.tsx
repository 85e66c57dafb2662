export interface SvgMarkupProps {
  /** Markup, or the address of a picture. */
  markup: string;
  width?: number | string | undefined;
  height?: number | string | undefined;
}

const isMarkup = (text: string) => text.trimStart().startsWith('<');

/** As the source of an image, the markup cannot reach the page around it. */
export const SvgMarkup = ({markup, width, height}: SvgMarkupProps) => (
  <img
    alt=""
    draggable={false}
    src={isMarkup(markup) ? `data:image/svg+xml,${encodeURIComponent(markup)}` : markup}
    style={{width, height, flexShrink: 0}}
  />
);
