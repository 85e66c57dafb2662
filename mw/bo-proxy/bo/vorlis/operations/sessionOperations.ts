/*
 * Provides the session side of the adapter: parameters, token, managers, feature checks, device id
 * and location. Parameters, token and location go straight to the connection. Feature questions
 * are answered from a table of checks, most of which consult what the server is known to support.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {SessionOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {Utils} from '@/mw/bo-proxy/bo/Utils';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Connection} from '../Connection';
import {resources} from '../language/resources';
import {
  ContinueWatchingAction,
  RecordingArguments,
  RecordingsAction,
  Relations,
  Resources,
} from '../language/vocabulary';
import {NotificationsManager5q} from '../notifications/NotificationsManager5q';
import {VorlisQueries} from '../queries/VorlisQueries';
import {Manager5j} from '../sessions/Manager5j';

/**
 * The entries are functions, so each check runs when the question is asked and not when the module
 * loads. A feature may be missing here, and isFeatureSupported then answers false.
 */
const features: Partial<Record<BODependantFeatures, () => boolean>> = {
  [BODependantFeatures.SeriesPVRSeedSeasonSelection]: () =>
    resources.isActionArgumentSupported(
      Resources.Series,
      RecordingsAction.Record,
      RecordingArguments.SeedSeriesNumber,
    ),
  [BODependantFeatures.PhraseSearch]: () => resources.isFeatureSupported('PhraseSearch'),
  [BODependantFeatures.Favorites]: () => resources.hasRelation(Resources.Root, Relations.Favorites),
  [BODependantFeatures.EPGFiltering]: () => true,
  [BODependantFeatures.PVR]: () => true,
  [BODependantFeatures.RemoveFromContinueWatching]: () =>
    resources.isActionSupported(Resources.Title, ContinueWatchingAction.SetContinueWatchingRestriction),
};

export const sessionOperations = (connection: Connection): SessionOperations => ({
  setParameters: () => connection.setParameters(),
  getToken: () => connection.getToken(),
  // Each call makes a new manager, so a caller that needs the same one again has to hold on to it.
  getPlaybackSessionManager: () => new Manager5j(),
  getNotificationsManager: () => new NotificationsManager5q(),
  isFeatureSupported: feature => features[feature]?.() ?? false,

  generateCpeId() {
    try {
      return boProxy.sso.getDevicePublicId();
    } catch (error) {
      // Only a platform that declares the device id unsupported gets a generated one. Other
      // failures are passed on, so that a device which does have an id isn't given a different one
      // because of an error.
      if (error instanceof Error && error.type === ErrorType.NotSupported) return Utils.generateCpeId();
      throw error;
    }
  },

  async sendLocation() {
    await connection.query(VorlisQueries.sendLocation);
  },
});
