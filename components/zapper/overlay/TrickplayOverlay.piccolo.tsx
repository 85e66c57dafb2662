/*
 * Draws the player controls over the picture, with details of the programme or of a running ad
 * break, and in landscape a progress bar of its own. The bar sits beside the controls in the tree,
 * not inside them: while it is held, the controls turn transparent and the bar stays in view.
 * `visible` hides everything by style alone, so the children stay mounted and keep their state.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {useEpgIcons} from '@/components/epg/shared/useEpgIcons';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {AdBreakShortDetailsView} from '@/components/player/controls/AdBreakShortDetailsView';
import type {PlayerControlsProps} from '@/components/player/controls/playerControls';
import {PlayerControlsViewPiccolo} from '@/components/player/controls/PlayerControlsView.piccolo';
import {PlayerProgressBarSmart} from '@/components/player/progress/PlayerProgressBarSmart';
import type {OnDragChange} from '@/components/player/progress/useSeekDrag';
import {getEventMetadata} from '@/components/shortDetails/shortDetailsMetadata';
import {ShortDetailsView} from '@/components/shortDetails/ShortDetailsView';
import {dimensions} from '@/foundation/ui/dimensions';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {channelIconDiameter, useChannelsListInset} from './channelsListGeometry';

const {icon, margins, slider} = dimensions;
const layer = {...StyleSheet.absoluteFill, pointerEvents: 'box-none'} as const;

/**
 * `hidden` takes no touches, while `transparent` still lets its children take them. The bar is
 * centred on the button: with an icon of 40 and a slider of 10, say, it is raised by (40 - 10) / 2
 * = 15, which puts both centres 20 above the margin.
 */
const styles = createStyles({
  layer,
  hidden: {...layer, opacity: 0, pointerEvents: 'none', ...defaultStyles.outOfReach},
  transparent: {...layer, opacity: 0},
  // In one line with the button that leaves the full screen.
  bar: {
    position: 'absolute',
    end: margins.xxLarge + icon.small + margins.large,
    bottom: margins.xxLarge + (icon.small - slider.height) / 2,
  },
});

export interface TrickplayOverlayProps extends PlayerControlsProps {
  visible: boolean;
  landscape: boolean;
  paused: boolean;
  currentEvent: EventObject | undefined;
  playedMedia: MediaObject | undefined;
  /** The tablet's panel is open, and tells of the programme itself. */
  leftMenuShowed: boolean;
  isProgressBarHeld: boolean;
  onProgressBarHoldChange: OnDragChange;
}

/** The controls of the TV screen on phones and tablets, with the programme and, on its side, the progress bar. */
export const TrickplayOverlayPiccolo = memo(function TrickplayOverlayPiccolo({
  visible,
  currentEvent,
  playedMedia,
  leftMenuShowed,
  isProgressBarHeld,
  onProgressBarHoldChange,
  ...controls
}: TrickplayOverlayProps) {
  // `landscape` is read from the rest, so it also stays in the props handed to the controls view.
  const {landscape, buttonsVisibility} = controls;
  const {t} = useTranslation();
  const icons = useEpgIcons({event: currentEvent});
  const inset = useChannelsListInset();
  const {adBreak} = buttonsVisibility.playback;

  // An ad break comes first, even while the panel is open. Otherwise an open panel or the lack of
  // an event leaves the details out.
  const renderDetails = (titleLines?: number) => {
    if (adBreak) return <AdBreakShortDetailsView adBreak={adBreak} />;
    if (leftMenuShowed || !currentEvent) return null;
    return (
      <ShortDetailsView
        {...getEventMetadata(currentEvent, t, landscape)}
        {...{icons, landscape}}
        titleNumberOfLines={titleLines}
        focusable={false}
      />
    );
  };

  // The bar needs both the event and the played media. It starts beyond the channel list, by inset
  // plus icon diameter, unless the left menu is open, when the margin alone counts.
  return (
    <View style={visible ? styles.layer : styles.hidden} testID="tv_overlay">
      <View style={isProgressBarHeld ? styles.transparent : styles.layer}>
        <PlayerControlsViewPiccolo {...controls} zapperMode={!leftMenuShowed} renderDetails={renderDetails} />
      </View>
      {landscape && currentEvent && playedMedia && (
        <View
          style={[styles.bar, {start: margins.xxLarge + (leftMenuShowed ? 0 : inset + channelIconDiameter)}]}
        >
          <PlayerProgressBarSmart
            media={currentEvent}
            playedMedia={playedMedia}
            player={mw.players.main}
            skipStep={mw.configuration.playbackSkip}
            onDragChange={onProgressBarHoldChange}
          />
        </View>
      )}
    </View>
  );
});
