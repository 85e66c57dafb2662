/*
 * Wraps the ordinary row and feeds it the played share of the event, worked out anew as the main
 * player's position changes, at most once a second.
 */
import {useState} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {ContentType} from '@/foundation/domain';
import {useEventListener, useThrottle} from '@/foundation/hooks';
import {getPlaybackProgress} from '@/foundation/media';
import {withinBoundaries} from '@/foundation/utils';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerState} from '@/mw/playback/PlayerState';
import {OneChannelEpgItem, type OneChannelEpgItemProps} from './OneChannelEpgItem';

function getPlayedShare(event: EventObject): number {
  const {main} = mw.players;
  if (main.getPlayerState() === PlayerState.Invalid) return getPlaybackProgress(event);
  if (main.contentType === ContentType.LIVE) return event.progress;
  const {position = 0, endPosition = 0, duration} = main.getParameters();
  if (main.contentType !== ContentType.NPLTV)
    return duration ? withinBoundaries(0, 1, position / duration) : 0;
  // Live with a delay: the lag behind the live end is taken off the elapsed time. With position
  // 3000 and end 3600 the lag is 600 seconds, so at 12:30 an event begun at 12:00 counts 20
  // minutes.
  const behind = (endPosition - position) * DateUtils.msInSec;
  return event.calculateProgress(Date.now() - event.start.getTime() - behind);
}

/** The row of the event that plays: its bar follows the player. */
export function CurrentOneChannelEpgItem(props: OneChannelEpgItemProps) {
  const [progress, setProgress] = useState(() => getPlayedShare(props.event));
  const follow = useThrottle(() => setProgress(getPlayedShare(props.event)), DateUtils.msInSec);
  useEventListener(PlayerEvent.PositionChanged, () => follow(), mw.players.main);
  // progress follows the spread, so it replaces one given in the props.
  return <OneChannelEpgItem {...props} progress={progress} isCurrentEvent />;
}
