/*
 * Holds the small decisions the TV screen needs: which channel a swipe leads to, which player view
 * belongs to a location, whether a position counts as live, and how to fix a screen to one overlay
 * page. The parts are independent of each other and keep no state.
 */
import type {ComponentType} from 'react';
import {Log} from '@/foundation/core/log';
import type {Maybe} from '@/foundation/media';
import {Direction} from '@/foundation/ui/constants';
import {modulo} from '@/foundation/utils';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {PlayerViewLocation, type TvBottomOverlayPage} from './tvScreenModes';

/**
 * Directions without an entry give undefined, which the swipe function logs and refuses.
 */
const channelSteps: Partial<Record<Direction, number>> = {[Direction.Down]: -1, [Direction.Up]: 1};

/** The channel that a swipe leads to, around both ends of the list. */
export function findChannelByDirection(
  direction: Direction,
  channels: readonly ChannelObject[],
  currentChannel: Maybe<ChannelObject>,
): ChannelObject | undefined {
  const fail = (reason: string) => {
    Log.error('findChannelByDirection', reason);
    return undefined;
  };
  if (!currentChannel) return fail('CurrentChannel should not be undefined!');
  if (channels.length === 0) return undefined;
  // Compared by id, so the current channel may be a different object from the one in the list.
  const index = channels.findIndex(({id}) => id === currentChannel.id);
  if (index < 0) return fail('Failed to find channel index');
  const step = channelSteps[direction];
  if (!step) return fail(`onSwipe: direction: ${direction} not implemented`);
  // With five channels, Up from index 4 gives 5 and wraps to 0, and Down from index 0 gives -1 and
  // wraps to 4. A plain remainder would leave -1 and find no channel.
  return channels[modulo(index + step, channels.length)];
}

/**
 * Being a full Record, it stops compiling when a location is added without a view.
 */
const playerViews: Record<PlayerViewLocation, PlayerViews> = {
  [PlayerViewLocation.None]: PlayerViews.Epg,
  [PlayerViewLocation.EmbeddedPhoneEpg]: PlayerViews.Epg,
  [PlayerViewLocation.Embedded]: PlayerViews.Zapper,
  [PlayerViewLocation.Fullscreen]: PlayerViews.Fullscreen,
  [PlayerViewLocation.Floating]: PlayerViews.Floater,
};

export const getPlayerView = (location: PlayerViewLocation): PlayerViews => playerViews[location];

/** Seconds behind the live edge that still count as live. */
const liveMargin = 10;

interface Place {
  event: EventObject;
  position: number;
  endPosition: number;
  /** An advertisement is playing. */
  ad?: boolean | undefined;
}

/**
 * With an end position of 600, position 591 is 9 seconds behind and live, while 590 is exactly 10
 * behind and no longer is. Position 0 never counts.
 */
export const isLivePosition = ({event, position, endPosition, ad}: Place): boolean =>
  !ad && isOnAir(event) && position > 0 && endPosition - position < liveMargin;

/** A screen that always opens on the given page of its bottom overlay. */
export function withBottomOverlayPage<Props extends object>(
  Screen: ComponentType<Props & {bottomOverlayPage: TvBottomOverlayPage}>,
  page: TvBottomOverlayPage,
) {
  // Each call makes a new component type, so wrap once outside rendering; wrapping during a render
  // would make React remount the screen. The page is set after the spread and wins over one in the
  // props.
  const WithPage = (props: Props) => <Screen {...props} bottomOverlayPage={page} />;
  WithPage.displayName = Screen.displayName;
  return WithPage;
}
