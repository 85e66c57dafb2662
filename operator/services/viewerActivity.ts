import {isoTime} from '../catalogue/tools.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {consents} from '../cms/consents.ts';
import {notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {number, oneOf, read, text} from '../http/shape.ts';
import {accountOf, profileOf} from './session.ts';

const ownProfile = (request: OperatorRequest) => profileOf(accountOf(request), request);

const existing = (uid: string) => {
  if (!assetByUid(uid)) {
    throw notFound(`No asset ${uid}`);
  }
  return uid;
};

const recentLimit = 200;

export const viewerActivityRoutes: Routes = {
  'POST favourites': request => {
    const profile = ownProfile(request);
    const {mediaId, mediaType} = read(request.json(), {
      mediaId: text,
      mediaType: oneOf('movie', 'show', 'episode', 'trailer', 'series', 'epg-event', 'live-event'),
    });
    const others = profile.favourites.filter(entry => entry.mediaId !== mediaId);
    profile.favourites = [{mediaId: existing(mediaId), mediaType}, ...others];
    return {mediaId, mediaType};
  },
  'DELETE favourites/{uid}': request => {
    const profile = ownProfile(request);
    const uid = request.param('uid');
    if (!profile.favourites.some(({mediaId}) => mediaId === uid)) {
      throw notFound(`${uid} is not on the list`);
    }
    profile.favourites = profile.favourites.filter(({mediaId}) => mediaId !== uid);
    return undefined;
  },
  'GET playback/progress/{uid}': request => {
    const progress = ownProfile(request).progress.get(request.param('uid'));
    return progress === undefined ? {} : {progress};
  },
  'PUT playback/progress/{uid}': request => {
    const {progress} = read(request.json(), {progress: number});
    ownProfile(request).progress.set(existing(request.param('uid')), progress);
    return {progress};
  },
  'POST recently-watched': request => {
    const profile = ownProfile(request);
    const {mediaId} = read(request.json(), {mediaId: text});
    profile.recentlyWatched = [
      existing(mediaId),
      ...profile.recentlyWatched.filter(uid => uid !== mediaId),
    ].slice(0, recentLimit);
    return {mediaId};
  },
  'GET consent': request => Object.fromEntries(ownProfile(request).consents),
  'GET consent/{slug}': request => {
    const consent = ownProfile(request).consents.get(request.param('slug'));
    if (!consent) {
      throw notFound('Nothing decided yet');
    }
    return consent;
  },
  'POST consent/{slug}': request => {
    const profile = ownProfile(request);
    const {action} = read(request.json(), {action: oneOf('accept', 'reject')});
    const slug = request.param('slug');
    const version = consents.find(({name}) => name === slug)?.version;
    if (version === undefined) {
      throw notFound(`No consent ${slug}`);
    }
    const consent = {version, status: action, date: isoTime(request.run.now())};
    profile.consents.set(slug, consent);
    return consent;
  },
};
