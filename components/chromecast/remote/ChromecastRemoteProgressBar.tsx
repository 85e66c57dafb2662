/*
 * Joins two sources into one progress bar: the current time comes from the parent, while the kind
 * of stream and its seekable bounds come from the receiver's position reports. Dragging stores the
 * time under the finger, and letting go hands that time to the parent, which decides what to do
 * with it.
 */
import {useContext, useState} from 'react';
import {useReceiverEvent} from '@/components/chromecast/sender/receiver';
import {ChromecastContext} from '@/components/kit/contexts';
import {getProgressBarTimeProps} from '@/components/player/progress/getProgressBarTimeProps';
import {PlayerProgressBar} from '@/components/player/progress/PlayerProgressBar';
import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {useSynchronizedState} from '@/foundation/hooks';
import {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import {mapMediaTypeToContentType} from '@/mw/chromecast/ChromecastMediaType';
import type {MediaObject} from '@/mw/model/media/MediaObject';

interface Props {
  /** Seconds. */
  currentTime: number;
  media: MediaObject;
  onTimeChangeRequest: (time: number) => void;
}

/** The progress bar, bound to the reports of the receiver. */
export function ChromecastRemoteProgressBar({currentTime, media, onTimeChangeRequest}: Props) {
  const {allowSkipBackward, allowSkipForward} = useContext(ChromecastContext).playbackLimitations ?? {};
  // The end of a drag reads the time through the getter, because the `userTime` captured by a
  // render can be older than the last drag step.
  const [{state: userTime, getStateSync: getUserTime}, setUserTime] = useSynchronizedState(0);
  // Equal bounds keep the bar from being interactive until the first report arrives with `end`
  // above `begin`.
  const [{contentType, begin, end}, setStream] = useState(() => ({
    contentType: mapMediaTypeToContentType(media.getType()),
    begin: 0,
    end: 0,
  }));

  useReceiverEvent(ChromecastEvent.MediaPlaybackPosition, report => {
    Log.debug('ChromecastRemoteProgressBar', 'MediaPlaybackPosition event:', report);
    // An unknown content type in a report is ignored and the present one stays.
    const reported = Object.values(ContentType).find(type => type === report.contentType);
    setStream({contentType: reported ?? contentType, begin: report.beginPosition, end: report.endPosition});
  });

  // A direction that is not allowed ends at the current time. With bounds 0 to 3600 and the time
  // at 600, skipping backward alone gives 0 to 600. A live stream ends at the current time too.
  return (
    <PlayerProgressBar
      {...getProgressBarTimeProps({
        media,
        adBreak: false,
        contentType,
        currentTime,
        userTime,
        seekableStartTime: begin,
        seekableEndTime: end,
      })}
      currentTime={currentTime}
      step={0}
      interactive={end > begin && !!(allowSkipBackward || allowSkipForward)}
      seekableStartTime={allowSkipBackward ? begin : currentTime}
      seekableEndTime={allowSkipForward && contentType !== ContentType.LIVE ? end : currentTime}
      onTimeChangedByUser={setUserTime}
      onDragEnd={() => onTimeChangeRequest(getUserTime())}
    />
  );
}
