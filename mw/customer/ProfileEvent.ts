import type {ProfileSettings} from './profileSettings';

export enum ProfileEvent {
  PropertiesChange = 'PropertiesChange',
  WatchListChange = 'WatchListChange',
  ContinueWatchingChange = 'ContinueWatchingChange',
  AvatarChange = 'AvatarChange',
  /** The favourites were loaded anew, or another channel list was chosen. */
  ChannelListChanged = 'ChannelListChanged',
}

/** One property has changed; both records are copies. */
export interface ProfilePropertiesChange {
  from: ProfileSettings;
  to: ProfileSettings;
  key: keyof ProfileSettings;
}

export interface ProfileEvents {
  [ProfileEvent.PropertiesChange]: ProfilePropertiesChange;
  [ProfileEvent.WatchListChange]: void;
  [ProfileEvent.ContinueWatchingChange]: void;
  [ProfileEvent.AvatarChange]: void;
  [ProfileEvent.ChannelListChanged]: void;
}
