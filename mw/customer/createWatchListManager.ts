import {mw} from '@/mw/mw';
import {DisabledWatchListManager} from './DisabledWatchListManager';
import {EnabledWatchListManager} from './EnabledWatchListManager';
import type {Profile} from './Profile';
import type {WatchListManager} from './WatchListManager';

export const createWatchListManager = (profile: Profile): WatchListManager =>
  mw.configuration.enabledWatchlist
    ? new EnabledWatchListManager(profile)
    : new DisabledWatchListManager(profile);
