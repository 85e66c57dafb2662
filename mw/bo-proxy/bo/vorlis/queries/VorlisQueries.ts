import * as categoryQueries from './categoryQueries';
import * as channelQueries from './channelQueries';
import * as continueWatchingQueries from './continueWatchingQueries';
import * as customerQueries from './customerQueries';
import * as productQueries from './productQueries';
import * as profileQueries from './profileQueries';
import * as recordingActions from './recordingActions';
import * as recordingQueries from './recordingQueries';
import * as searchQueries from './searchQueries';
import * as sessionQueries from './sessionQueries';
import * as sharedQueries from './sharedQueries';
import * as titleQueries from './titleQueries';
import * as viewerListQueries from './viewerListQueries';

/** Every query that the adapter sends. Each is built from the state of the moment, and sends nothing itself. */
export const VorlisQueries = {
  ...sharedQueries,
  ...profileQueries,
  ...channelQueries,
  ...titleQueries,
  ...searchQueries,
  ...recordingQueries,
  ...recordingActions,
  ...customerQueries,
  ...productQueries,
  ...sessionQueries,
  ...categoryQueries,
  ...viewerListQueries,
  ...continueWatchingQueries,
};
