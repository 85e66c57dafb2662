import type {ScrollDirection} from '@/components/kit/animation';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';

/** How its host moves a grid. */
export interface EpgGridHandle {
  scrollToNow: () => void;
  scrollToDate: (date: Date) => void;
  scrollToEvent: (event: EventObject) => void;
  scrollByPage: (direction: ScrollDirection, pages: 1 | -1) => void;
}

export interface EpgGridGrossoHandle extends EpgGridHandle {
  /** Keeps the time of day. */
  scrollToDay: (day: Date) => void;
  /** Keeps the time. */
  scrollToChannel: (channel: ChannelObject) => void;
}
