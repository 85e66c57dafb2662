import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullScreenOverlay} from '@/components/fullScreenOverlay/FullScreenOverlay';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {MetadataView} from '@/components/metadata/MetadataView';
import type {Credits} from '@/foundation/domain';
import {getCreditsFullName} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';

const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {text}, mediaDetailsScreen}) =>
  createStyles({
    block: {...defaultStyles.noOutline, marginHorizontal: mediaDetailHorizontalMargin, overflow: 'hidden'},
    overlay: {backgroundColor: mediaDetailsScreen.poster.gradientCore},
    focused: {color: text.focused},
    unfocused: {color: text.unfocused},
    all: {justifyContent: 'center', maxWidth: 1200, marginVertical: dimensions.margins.xxLarge},
  }),
);

/** The names as one text; pressed, it fills the screen. */
export function CreditsViewGrosso({credits}: {credits: readonly Credits[]}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [isFocused, setFocused] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const names = {items: credits.map(getCreditsFullName), textType: TextType.Credits, upperCase: true};
  return (
    <>
      <Interactive
        activeOpacity={1}
        onFocusStateChanged={setFocused}
        onPress={() => setOpen(true)}
        style={styles.block}
        testID="credits"
      >
        <MetadataView {...names} multiline textStyle={isFocused ? styles.focused : styles.unfocused} />
      </Interactive>
      {isOpen && (
        <FullScreenOverlay
          title={t('mediaDetails.castAndCrew')}
          debugName="credits-overlay"
          overlayStyle={styles.overlay}
          onClose={() => setOpen(false)}
        >
          <MetadataView {...names} textStyle={styles.focused} style={styles.all} />
        </FullScreenOverlay>
      )}
    </>
  );
}
