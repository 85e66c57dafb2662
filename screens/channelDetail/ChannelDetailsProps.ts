/*
 * Gives both channel detail layouts the same input: a channel, a span of time and a content
 * location.
 */
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

export interface ChannelDetailsProps {
  /** None: the channel is not known. */
  channel: ChannelObject | undefined;
  startTime: Date;
  endTime: Date;
  contentLocation: ContentLocation | undefined;
}
