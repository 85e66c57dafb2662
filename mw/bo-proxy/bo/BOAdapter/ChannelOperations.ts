import type {Location} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import type {Profile} from '@/mw/customer/Profile';

export interface EPGRequest {
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
  /** Only programmes of these genres. */
  genres?: string[] | undefined;
}

export interface LiveEventsStatuses {
  /** By live event id. */
  events: Map<string, {isLive: boolean}>;
  /** Milliseconds until the next poll, -1 when the server gave none. */
  nextUpdateDelay: number;
}

export interface PPVEventState {
  id: string;
  /** Absent when the event lists none. */
  products?: ProductObject[] | undefined;
}

export interface ChannelOperations {
  getChannels(): Promise<ChannelObject[]>;
  getChannelsByIds(ids: string[]): Promise<ChannelObject[]>;
  /** By channel id. */
  getEPG(request: EPGRequest): Promise<Map<string, EventObject[]>>;
  getEventById(id: string): Promise<EventObject>;
  getLiveEventById(id: string): Promise<LiveEventObject>;
  getLiveEventsStatuses(ids: string[]): Promise<LiveEventsStatuses>;
  /** By channel id; a channel without an entry has an empty location. */
  getChannelUrls(): Promise<Map<string, Location>>;
  getPPVEventsState(events: EventObject[]): Promise<PPVEventState[]>;
  getFavoriteChannels(profile: Profile): Promise<string[]>;
  addChannelToFavorites(profile: Profile, channelId: string): Promise<void>;
  removeChannelFromFavorites(profile: Profile, channelId: string): Promise<void>;
}
