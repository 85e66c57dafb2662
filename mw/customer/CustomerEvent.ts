/*
 * Ties customer events to the data they carry. CustomerAccount passes the CustomerEvents map to
 * its EventEmitter, so the payload of a notification is typed by its event.
 */
import {CustomerEvent} from '@/foundation/domain/CustomerEvent';
import type {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import type {Profile} from './Profile';

/**
 * Exported again so that importers get the events and their payload types from one module.
 */
export {CustomerEvent};

export interface Change<T> {
  from: T;
  to: T;
}

/** Nothing: no profile is selected. */
export type ProfileChange = Change<Profile | undefined>;

/**
 * Narrower than ProfileChange: both profiles are present, so listeners need no check for
 * undefined. The flags tell which of the three lists were refreshed.
 */
interface RefreshedProfile extends Change<Profile> {
  refreshedData: {watchlist: boolean; continueWatching: boolean; favoriteChannels: boolean};
}

export interface PCSettingsChange {
  pcChangeStatus: PCChangeStatus;
  forceRefresh: boolean;
}

/**
 * The keys are the enum's own values. Void marks an event sent by name alone, as in
 * notify(CustomerEvent.Registered).
 */
export interface CustomerEvents {
  [CustomerEvent.CurrentProfileRefreshed]: RefreshedProfile;
  [CustomerEvent.CustomerDataLoaded]: void;
  [CustomerEvent.DeviceRegistered]: void;
  [CustomerEvent.DeviceUnregistered]: void;
  [CustomerEvent.DateFormatChanged]: Change<string>;
  [CustomerEvent.FailedToRegisterNewDevice]: void;
  [CustomerEvent.ProfileChangeStarted]: ProfileChange;
  [CustomerEvent.ProfileChangeFinished]: ProfileChange;
  /**
   * Listeners have to narrow this value before using it, as nothing is promised about its shape.
   */
  [CustomerEvent.ProfileChangeFailed]: unknown;
  [CustomerEvent.ProfileChoiceRequired]: void;
  [CustomerEvent.ProfileListUpdate]: Profile[];
  [CustomerEvent.ProfilePinRequired]: Profile;
  [CustomerEvent.Registered]: void;
  [CustomerEvent.RegistrationError]: void;
  [CustomerEvent.TooManyDevices]: void;
  [CustomerEvent.TooManyDeviceSwaps]: void;
  [CustomerEvent.TimeFormatChanged]: Change<string>;
  [CustomerEvent.UILanguageChanged]: Change<string>;
  [CustomerEvent.PCEnabledChanged]: Change<boolean>;
  [CustomerEvent.PCSettingsChanged]: PCSettingsChange;
  [CustomerEvent.CustomerAndAvatarsInitialized]: void;
}
