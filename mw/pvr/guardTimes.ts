import {DateUtils} from '@/foundation/core/dates';
import {OngoingEventRecording} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

/** Minutes to choose from, ascending. */
export interface GuardTimeChoices {
  start: number[];
  end: number[];
}

/** When the viewer tuned to the channel, if the main player shows it. */
export const getTuneTime = (channel: ChannelObject): Date | undefined => {
  const {main} = mw.players;
  return (channel.equals(main.getCurrentMedia()) && main.playbackStartTime) || undefined;
};

const minutesBetween = (from: number, to: Date): number => (to.getTime() - from) / DateUtils.msInMin;

/** How many minutes before the event its recording can still begin. */
const getLongestStart = (event: EventObject, channel: ChannelObject): number => {
  const allowed = Math.max(minutesBetween(Date.now(), event.start) + channel.recordingInThePastLimit, 0);
  if (!event.isNow) return allowed;
  switch (channel.ongoingEventRecording) {
    case OngoingEventRecording.FromStart:
      return allowed;
    case OngoingEventRecording.FromTunePoint: {
      const tuned = getTuneTime(channel);
      return tuned && tuned < event.start
        ? Math.min(allowed, minutesBetween(tuned.getTime(), event.start))
        : 0;
    }
    default:
      return 0;
  }
};

const complete = (choices: readonly number[], held: number | undefined): number[] => {
  const all = held ? [...choices, held] : choices;
  return all.length ? [...new Set([0, ...all])].sort((a, b) => a - b) : [];
};

/** A recording's own guard times stay valid choices; on an unknown channel there are none. */
export const getGuardTimeChoices = (event?: EventObject, recording?: RecordingObject): GuardTimeChoices => {
  const {availableGuardTimes} = mw.configuration;
  const channel = event && mw.catalog.getChannelById(event.channelId);
  if (event && !channel) return {start: [], end: []};
  const longestStart = event && channel ? getLongestStart(event, channel) : Infinity;
  return {
    start: complete(
      availableGuardTimes.filter(minutes => minutes <= longestStart),
      recording?.guardTimeStart,
    ),
    end: complete(availableGuardTimes, recording?.guardTimeEnd),
  };
};
