/*
 * Shows a modal card with an icon, two texts and one button that applies a styling record. The
 * card is sized from the screen on small devices and has a fixed width on big ones. The owner
 * supplies both the record and the visibility; this component keeps no state of its own.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {Modal} from '@/components/kit/popups/Modal';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';

const {margins} = dimensions;
/**
 * Used twice: as the overlay's top padding and in the card's height. The two have to agree, or the
 * card would run past the lower margin.
 */
const marginTop = isPhone ? margins.huge : margins.xxxLarge;
const margin = isPhone ? margins.xxLarge : margins.xxxLarge;

/**
 * Big screens centre the card and need no top padding; elsewhere it hangs from the top,
 * `marginTop` below the edge.
 */
const stylesUpdater = new StylesUpdater(({popup, defaultColors}) =>
  createStyles({
    overlay: {alignItems: isBigScreen ? 'center' : 'flex-start', paddingTop: isBigScreen ? 0 : marginTop},
    card: {
      alignItems: 'center',
      justifyContent: 'center',
      gap: margins.xLarge,
      padding: margins.xxxLarge,
      borderRadius: 20,
      backgroundColor: popup.background,
    },
    text: {textAlign: 'center', color: defaultColors.icon},
  }),
);

type Props = {visible: boolean; styling: StylingRecord | null | undefined; onClose: () => void};

/** Offers the look that the operator has just published. */
export function NewStylingPopup({visible, styling, onClose}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {width, height} = useScreenInfo().size;
  // Small screens lose `margin` on both sides, and `marginTop` above plus `margin` below. The
  // big-screen size has no height, so there the content decides it. The same size goes to the
  // modal's content and to the card, which keeps the two congruent.
  const size = isBigScreen ? {width: 1052} : {width: width - 2 * margin, height: height - marginTop - margin};
  return (
    <Modal {...{visible, onClose}} preventClosingOnBack style={styles.overlay} contentStyle={size}>
      <View style={[styles.card, size]} testID="new_styling_popup">
        <Icon type={IconType.NewStyle} size={isBigScreen ? 300 : 200} />
        <ZelvoText textType={TextType.Title} style={styles.text}>
          {t('newStylingPopup.title')}
        </ZelvoText>
        <ZelvoText textType={TextType.Title2} style={styles.text}>
          {t('newStylingPopup.text')}
        </ZelvoText>
        <ZelvoButton
          text={t('newStylingPopup.update')}
          hasTvPreferredFocus
          onPress={() => StylesUpdater.update(styling)}
        />
      </View>
    </Modal>
  );
}
