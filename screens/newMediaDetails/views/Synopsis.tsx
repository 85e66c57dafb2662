/*
 * Shows a synopsis cut to three lines and, on request, an overlay with the poster, the name and
 * the whole text. One text is chosen per render and goes to both places, so they agree. Whether
 * the overlay is open is local state: the button sets it, and the overlay's close callback clears
 * it. Both components take their styles from one updater that reads the theme's colours.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import type {Metadata} from '@/foundation/domain';
import {FocusParent} from '@/foundation/focus';
import {getLongestSynopsis, getMediaDisplayName} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {BlurOverlay} from './BlurOverlay';
import {Poster} from './Poster';

const {margins, pictures} = dimensions;

const stylesUpdater = new StylesUpdater(({newMediaDetails, fullScreenOverlay, mediaDetailsScreen}) =>
  createStyles({
    short: {color: newMediaDetails.synopsis, marginTop: margins.medium},
    more: {alignSelf: 'flex-start', marginTop: margins.large},
    overlay: {flexDirection: 'row', alignItems: 'center', marginEnd: 155},
    texts: {flex: 1, alignItems: 'flex-start', marginStart: 72},
    title: {color: fullScreenOverlay.label},
    whole: {color: mediaDetailsScreen.label, textAlign: 'justify', marginTop: 29, marginBottom: 41},
  }),
);

/**
 * Gets the text ready-made and chooses nothing itself. The same onClose serves the overlay's own
 * way of closing and the button, which asks for the focus on TV so that a remote control has a
 * place to start from.
 */
function SynopsisOverlay({
  media,
  synopsis,
  onClose,
}: {
  media: MediaObject;
  /**
   * Passed on whole: no line limit is set for it here, unlike in the short view.
   */
  synopsis: string;
  onClose: () => void;
}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <BlurOverlay testID="overlay_full_synopsis" onClose={onClose} style={styles.overlay}>
      <Poster media={media} size={pictures.newDetailPage.fullSynopsisOverlayPoster} />
      <View style={styles.texts}>
        <ZelvoText textType={TextType.Title} style={styles.title} testID="title">
          {getMediaDisplayName(media)}
        </ZelvoText>
        <ZelvoText textType={TextType.Body} style={styles.whole} testID="synopsis">
          {synopsis}
        </ZelvoText>
        <ZelvoButton
          hasTvPreferredFocus
          text={t('common.close', {postProcess: PostProcessors.ToUpperCase})}
          onPress={onClose}
        />
      </View>
    </BlurOverlay>
  );
}

interface Props {
  media: MediaObject;
  metadata: Metadata;
  /**
   * Swaps the synopsis for the lock text and also takes the button away, whatever
   * showMoreInfoButton says.
   */
  mediaBlocked?: boolean | undefined;
  showMoreInfoButton?: boolean | undefined;
  focusPriority?: number | undefined;
}

/** The first lines of the synopsis, and the way to all of it. */
export function Synopsis({media, metadata, mediaBlocked, showMoreInfoButton, focusPriority}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The overlay is mounted only while this is true, so each opening starts with a fresh one.
  const [isOpen, setOpen] = useState(false);
  // An overlay that is open when the item becomes blocked changes to the lock text too, since it
  // is given this value and not the metadata.
  const synopsis = mediaBlocked ? t('unlock.detailPageLock') : getLongestSynopsis(metadata);
  return (
    <>
      <ZelvoText numberOfLines={3} textType={TextType.Body} style={styles.short}>
        {synopsis}
      </ZelvoText>
      {showMoreInfoButton && !mediaBlocked && (
        <FocusParent focusPriority={focusPriority} style={styles.more}>
          <ZelvoButton
            text={t('newMediaDetails.moreInfo')}
            theme={ZelvoButtonTheme.Secondary}
            onPress={() => setOpen(true)}
          />
        </FocusParent>
      )}
      {isOpen && <SynopsisOverlay media={media} synopsis={synopsis} onClose={() => setOpen(false)} />}
    </>
  );
}
