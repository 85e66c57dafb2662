import type {EventObject} from '@/mw/model/media/EventObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {MediaIcons} from '../tags/mediaIcons';

/** One showing, as the selector lists it. */
export interface EventItem {
  event: EventObject;
  /** Empty for today. */
  date: string;
  hours: string;
  mediaIcons: MediaIcons;
}

export interface EventSelectorContentProps {
  items: readonly EventItem[];
  onClose: () => void;
  contentLocation?: ContentLocation | undefined;
}
