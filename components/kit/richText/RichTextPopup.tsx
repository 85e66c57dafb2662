/*
 * Shows HTML text inside a popup whose actions, title type, layer and full-screen mode have
 * defaults that a caller can replace. On a big screen the text is wrapped in a focusable scroll
 * view of its own, so arrow keys can read through it before they reach the buttons; on mobile the
 * popup itself scrolls. The other popup props are passed on, and the container and title styles
 * are added to those set here.
 */
import {View} from 'react-native';
import {ConditionalWrapper, PortalLayerPriority} from '@/components/kit/focus';
import {Popup, popupPositiveActions, type PopupProps} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import FocusableScrollView from './FocusableScrollView';
import {RichText} from './RichText';

const {margins, popup, popupRounded} = dimensions;
/**
 * Taken off the screen's width once, as the sum of both sides.
 */
const sideMargins = 210;

const styles = createStyles({
  box: {alignSelf: 'center', borderRadius: popupRounded.radius},
  title: {
    paddingTop: getValue({defaultValue: margins.xxxLarge, tablet: margins.xLarge, mobile: margins.medium}),
  },
  aboveButtons: {alignSelf: 'stretch', marginBottom: margins.xLarge},
  menu: {justifyContent: 'center'},
  text: {marginHorizontal: margins.xxxxLarge, marginVertical: margins.xxxLarge},
});

/**
 * `children` is left out because the popup's body is built here from `content`.
 */
interface Props extends Omit<PopupProps, 'children'> {
  /** HTML. */
  content: string;
  onLinkPress?: ((address: string) => void) | undefined;
}

/** A dialog around a long text of the operator's. */
export function RichTextPopup({
  content,
  onLinkPress,
  actions = popupPositiveActions,
  titleType = TextType.FullScreenOverlay,
  fullScreen = isMobile,
  layerPriority = PortalLayerPriority.ModalLow,
  containerStyle,
  titleStyle,
  ...popupProps
}: Props) {
  // On a big screen 1280 wide the popup gets 1280 - 210 = 1070, or `popup.width` if that is
  // larger. The caller's props are spread after this width, so a width of the caller's own wins.
  const {size} = useScreenInfo();
  return (
    <Popup
      menuHasPreferredFocus
      focusPositiveAction
      scrollable={isMobile}
      {...(isBigScreen && {width: Math.max(size.width - sideMargins, popup.width), menuStyle: styles.menu})}
      {...popupProps}
      {...{actions, titleType, fullScreen, layerPriority}}
      containerStyle={[styles.box, containerStyle]}
      titleStyle={[styles.title, titleStyle]}
    >
      <ConditionalWrapper
        condition={isBigScreen}
        wrapper={text => (
          <FocusableScrollView
            focusWhenReady
            bounces={false}
            scrollEventThrottle={5}
            showsHorizontalScrollIndicator={false}
            showsVerticalScrollIndicator={false}
            style={styles.text}
          >
            {text}
          </FocusableScrollView>
        )}
      >
        <View style={isMobile && styles.aboveButtons}>
          <RichText htmlContent={content} onLinkPress={onLinkPress} />
        </View>
      </ConditionalWrapper>
    </Popup>
  );
}
RichTextPopup.displayName = 'RichTextPopup';
