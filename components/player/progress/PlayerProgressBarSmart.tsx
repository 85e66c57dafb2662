/*
 * Connects the progress bar to a player: it gathers progress, limits and ad breaks, turns them
 * into the bar's props, and carries the user's drag back as a seek. While the knob is dragged its
 * time lives here, apart from the playback time. On release that time becomes the current one and
 * is passed on to end the drag.
 */
import {memo} from 'react';
import {isEvent} from '@/foundation/domain/guards';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {useSynchronizedState} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Player} from '@/mw/playback/Player';
import {getProgressBarTimeProps} from './getProgressBarTimeProps';
import {PlayerProgressBar} from './PlayerProgressBar';
import {usePlayerProgress} from './usePlayerProgress';
import {useSeekDrag, type OnDragChange} from './useSeekDrag';
import {VideoThumbnail} from './VideoThumbnail';

interface Props {
  /** Whose progress is shown: on a channel, its programme. */
  media: MediaObject | undefined;
  /** What the screen has asked the player to play. */
  playedMedia: MediaObject | undefined;
  player: Player;
  onDragChange?: OnDragChange | undefined;
  /** Seconds. */
  skipStep: number;
}

/** The progress bar, bound to a player. */
export const PlayerProgressBarSmart = memo(function PlayerProgressBarSmart({
  media,
  playedMedia,
  player,
  onDragChange,
  skipStep,
}: Props) {
  const progress = usePlayerProgress(player, media, playedMedia);
  const {currentTime, seekableStartTime, seekableEndTime, rewinding, limitations} = progress;
  const {allowSkipBackward, allowSkipForward, adBreak, adBreaksRanges = []} = limitations;
  // The state redraws the thumbnail and labels, while the synchronous getter gives the release
  // handler the last knob time even if no render has happened since.
  const [{state: knobTime, getStateSync: getKnobTime}, setKnobTime] = useSynchronizedState(0);
  const drag = useSeekDrag(player, onDragChange);

  const {contentType} = player;
  // While winding, the time over the knob follows the playback, as no drag updates the knob time
  // then.
  const userTime = rewinding ? currentTime : knobTime;
  const times = getProgressBarTimeProps({
    media,
    adBreak: !!adBreak,
    contentType,
    currentTime,
    userTime,
    seekableStartTime,
    seekableEndTime,
  });
  // There must be distance left in a direction that is allowed. A direction that isn't allowed
  // gets the current time as its seekable end below, which leaves the bar no way to move there.
  // Live content is treated the same way going forward.
  const hasRoom =
    (!!allowSkipBackward && seekableStartTime < currentTime) ||
    (!!allowSkipForward && seekableEndTime > currentTime);
  // During an ad break a single mark covers the bar from its start to the current time. Otherwise
  // a break from 600 to 720 is drawn at full length on an event, but as the point 600 to 600 on
  // other media.
  const marks = adBreak
    ? [{start: times.startTime, end: currentTime}]
    : adBreaksRanges.map(([start, end]) => ({start, end: isEvent(media) ? end : start}));

  // Seeks go to whole seconds, so 12.6 becomes 13. The shown time is set before the drag ends, so
  // that the bar needn't wait for the player to report the new position.
  const seek = () => {
    const position = Math.round(getKnobTime());
    progress.setCurrentTime(position);
    void drag.end(position);
  };

  return (
    <PlayerProgressBar
      {...times}
      {...{currentTime, rewinding}}
      step={skipStep}
      interactive={progress.mayBeMoved && hasRoom}
      seekableStartTime={allowSkipBackward ? seekableStartTime : currentTime}
      seekableEndTime={allowSkipForward && contentType !== ContentType.LIVE ? seekableEndTime : currentTime}
      adBreaks={marks}
      onTimeChangedByUser={setKnobTime}
      onDragBegin={drag.begin}
      onDragEnd={seek}
      onDragCanceled={drag.cancel}
      renderVideoThumbnail={({visible}) => (
        <VideoThumbnail player={player} position={userTime} visible={visible} />
      )}
    />
  );
});
