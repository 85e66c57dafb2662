import type {TextMeasure} from './measureText';

const trailingPunctuation = /[.,\-!?\s]+$/;

/**
 * The text, cut so that it ends with "..." on the last allowed line when it is too long. Nothing when a newer
 * text has taken its place meanwhile.
 */
export async function ellipsize(
  text: string,
  numberOfLines: number,
  measure: (text: string) => Promise<TextMeasure>,
  isCurrent: () => boolean,
): Promise<string | undefined> {
  const {lineCount, lineInfo} = await measure(text);
  if (lineCount <= numberOfLines) return text;
  let cut = text.slice(0, lineInfo?.end);
  while (isCurrent()) {
    cut = cut.trim().replace(trailingPunctuation, '');
    const shortened = `${cut}...`;
    // Where not even the dots fit, they are all there is to show.
    if (cut === '' || (await measure(shortened)).lineCount <= numberOfLines) return shortened;
    cut = cut.replace(/.$/su, '');
  }
  return undefined;
}
