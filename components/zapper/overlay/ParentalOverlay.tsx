/*
 * Covers the picture with a lock icon and a PIN button. A press goes through the parental control
 * hook, and only a successful unlock makes the main player lift its own block. The retune
 * scheduler is mounted here, so this one lives as long as the overlay does.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {useParentalControl} from '@/components/kit/parentalControl';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {AppStatePlaybackRetuneScheduler} from '@/components/player/manager/AppStatePlaybackRetuneScheduler';
import {Log} from '@/foundation/core/log';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ScreenInfo} from '@/foundation/ui/screen';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/**
 * 'box-none' lets touches beside the icon and the button reach what lies beneath.
 */
const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    overlay: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: dimensions.margins.xLarge,
      pointerEvents: 'box-none',
    },
    icon: columnTile.poster.placeholder.icon,
  }),
);

interface Props {
  /** What is locked: the programme, or a channel without one. */
  event: MediaObject | undefined;
  orientation?: ScreenInfo['orientation'] | undefined;
}

/** The lock over a programme that parental control hides. */
export const ParentalOverlay = memo(function ParentalOverlay({event, orientation}: Props) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const {shouldBeCheckedForPC, unlockMedia} = useParentalControl();
  // A tablet counts as large only on its side; without a known orientation it gets the small icon.
  const isLarge = isBigScreen || (isTablet && orientation?.isLandscape);

  const unlock = async () => {
    // Without media, or with media that needs no check, a press does nothing.
    if (!event || !shouldBeCheckedForPC(event)) return;
    try {
      // The player is unblocked only after `unlockMedia` has said yes; a rejection of either call
      // is logged below.
      if (await unlockMedia(event)) await mw.players.main.unblockPC();
    } catch (error) {
      Log.info('ParentalOverlay', 'Playback stays locked:', error);
    }
  };

  return (
    <View style={styles.overlay} testID="parental_overlay">
      <Icon type={IconType.ParentalControl} size={isLarge ? 140 : 75} color={styles.icon} />
      <ZelvoButton text={t('common.enterPin')} onPress={unlock} />
      <AppStatePlaybackRetuneScheduler />
    </View>
  );
});
