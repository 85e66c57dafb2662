/*
 * Draws a popup's title and, beneath it, an optional subtitle. Both start from the shared popup
 * styles, and the caller's styles come after these and win.
 */
import {TextType, ZelvoText} from '@/components/kit/text';
import {useStyles} from '@/components/kit/styling';
import {popupContentStylesUpdater} from './popupContentStyles';
import type {PopupProps} from './PopupProps';

type Props = Pick<
  PopupProps,
  'title' | 'subtitle' | 'titleType' | 'subtitleType' | 'titleStyle' | 'subtitleStyle'
>;

export function PopupHeading({
  title,
  subtitle,
  titleType = TextType.DialogTitle,
  subtitleType = TextType.Callout,
  titleStyle,
  subtitleStyle,
}: Props) {
  const styles = useStyles(popupContentStylesUpdater);
  if (!title) return null;
  // The ternary keeps an empty subtitle from being rendered as a bare string, which React Native
  // does not accept outside a text component.
  return (
    <>
      <ZelvoText textType={titleType} style={[styles.title, titleStyle]} testID="popup_title">
        {title}
      </ZelvoText>
      {subtitle ? (
        <ZelvoText textType={subtitleType} style={[styles.subtitle, subtitleStyle]} testID="popup_subtitle">
          {subtitle}
        </ZelvoText>
      ) : null}
    </>
  );
}
