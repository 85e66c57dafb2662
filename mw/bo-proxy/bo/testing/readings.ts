import {fetchWholeGeneratorContent as all} from '@/foundation/core/async';
import {ProductType, RecommendationsSource, SearchSource, UpdateMediaParams} from '@/foundation/domain';
import type {
  BackOfficeOperations,
  BOAdapter,
  PageIterator,
  PaymentOperations,
  PlaybackOperations,
  SessionOperations,
  SubscriptionOperations,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {LinkType} from '@/mw/cms/model/CMSLink';
import type {Device} from '@/mw/customer/Device';
import type {Profile} from '@/mw/customer/Profile';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {OperatorSession} from '@/testing/OperatorSession';
import {useQuerySession} from '@/testing/QuerySession';

export type BackOffice = 'rest' | 'query';

/** A signed-in viewer, and something of each kind to ask for. */
export interface Scene {
  session: OperatorSession;
  bo: BOAdapter;
  profile: Profile;
  device: Device;
  programme: EventObject;
  /** Still to come, and part of a series. */
  coming: EventObject;
  film: TitleObject;
  series: SeriesObject;
}

export function the<T>(value: T | null | undefined | false): T {
  if (!value) throw new TypeError('Nothing was found');
  return value;
}

/** Consents are known by their names. */
const byName = <Item extends {name: string}>(items: readonly Item[]) =>
  items.map(item => ({...item, id: item.name}));

const filter = (value: string) => ({value, isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0});
const hour = 3_600_000;

export function useScene() {
  const open = useQuerySession();
  return async (backOffice: BackOffice): Promise<Scene> => {
    const session = await open({
      settings: {backOffice, autoActivation: false},
      configuration: {LiveEvent: {LiveTimeWindowPollingEnabled: true}},
    });
    const {bo} = boProxy;
    return {
      session,
      bo,
      profile: mw.customer.getProfile(),
      device: the(mw.customer.currentDevice),
      programme: await getProgramme(-2),
      coming: await getProgramme(4),
      film: await bo.getTitleById('movie-001'),
      series: await bo.getSeriesById('series-01'),
    };
  };
}

async function getProgrammes(hours: number): Promise<EventObject[]> {
  const {bo} = boProxy;
  const channel = the((await bo.getChannels()).find(({name}) => name === 'Series One'));
  const startTime = new Date(Date.now() + hours * hour);
  const endTime = new Date(startTime.getTime() + hour);
  return the((await bo.getEPG({channels: [channel], startTime, endTime})).get(channel.id));
}
const getProgramme = async (hours: number) => the((await getProgrammes(hours))[0]);

export type Read = (scene: Scene) => Promise<unknown>;

/** Sessions and streams change something, and what costs money has tests of its own. */
export type Elsewhere = keyof (SessionOperations &
  PlaybackOperations &
  PaymentOperations &
  SubscriptionOperations);

export type Reading =
  | 'search'
  | 'updateMedia'
  | {
      [Name in Exclude<Extract<keyof BackOfficeOperations, `get${string}`>, Elsewhere>]: ReturnType<
        BackOfficeOperations[Name]
      > extends Promise<unknown> | PageIterator
        ? Name
        : never;
    }[Exclude<Extract<keyof BackOfficeOperations, `get${string}`>, Elsewhere>];

export const readings = {
  getCustomer: ({bo}) => bo.getCustomer(),
  getDevices: ({bo}) => bo.getDevices(),
  getConsentList: async ({bo}) => byName(await bo.getConsentList()),
  getConsentInfoList: async ({bo}) => byName(await bo.getConsentInfoList()),
  getProfiles: ({bo}) => bo.getProfiles(),
  getProfile: ({bo, profile}) => bo.getProfile(profile.id),
  getAvatars: ({bo}) => bo.getAvatars(),
  getAvatarById: ({bo}) => bo.getAvatarById('avatar-2'),
  getDefaultAvatar: ({bo}) => bo.getDefaultAvatar(),
  getAccount: ({bo}) => bo.getAccount(),
  getRegistrationConfiguration: ({bo}) => bo.getRegistrationConfiguration(),
  getChannels: ({bo}) => bo.getChannels(),
  getChannelsByIds: ({bo}) => bo.getChannelsByIds(['station-0030']),
  getEPG: () => getProgrammes(1),
  getEventById: ({bo, programme}) => bo.getEventById(programme.id),
  getLiveEventById: async ({bo}) => {
    const {value} = await bo.getContent([filter('live-events')], {pageSize: 1}).next();
    return bo.getLiveEventById(the(value[0]).id);
  },
  getLiveEventsStatuses: ({bo}) => bo.getLiveEventsStatuses(['live-event-01']),
  getChannelUrls: ({bo}) => bo.getChannelUrls(),
  getPPVEventsState: ({bo, programme}) => bo.getPPVEventsState([programme]),
  getFavoriteChannels: ({bo, profile}) => bo.getFavoriteChannels(profile),
  /** Its rows have nothing but their titles. */
  getPage: async ({bo}) =>
    (await bo.getPage({type: LinkType.PAGE, slug: 'zelvo-home-page'})).componentGroup
      .flatMap(({components}) => components)
      .map(({title: id}) => ({id})),
  getMenu: ({bo}) => bo.getMenu('main', 1),
  getMainMenu: ({bo}) => bo.getMainMenu(),
  getUnauthenticatedMainMenu: ({bo}) => bo.getUnauthenticatedMainMenu(),
  getStyling: ({bo}) => bo.getStyling('Kavrin', '1'),
  getTranslations: ({bo}) => bo.getTranslations('1'),
  getAvailableUILanguages: ({bo}) => bo.getAvailableUILanguages(),
  getDefaultUILanguage: ({bo}) => bo.getDefaultUILanguage(),
  getCAPMessage: ({bo}) => bo.getCAPMessage({id: '1', languages: ['en']}),
  getSoftlinkTitle: ({bo}) => bo.getSoftlinkTitle('movie-007', 'VodBackOfficeId'),
  getSoftlinkCategory: ({bo}) => bo.getSoftlinkCategory('concerts', 'VodBackOfficeId'),
  getOwned: ({bo}) => all(bo.getOwned({pageSize: 1, source: OwnedSource.All})),
  getContent: ({bo}) => all(bo.getContent([filter('new-films')], {pageSize: 15})),
  getTitleById: ({bo, film}) => bo.getTitleById(film.id),
  getReelById: ({bo}) => bo.getReelById('reel-01'),
  getSeriesById: ({bo, series}) => bo.getSeriesById(series.id),
  getSeriesSeasonsById: ({bo, series}) => bo.getSeriesSeasonsById(series.id),
  getSeriesEpisodesById: ({bo, series}) => all(bo.getSeriesEpisodesById(series.id, {pageSize: 5})),
  getSeasonEpisodesById: ({bo, series}) => all(bo.getSeasonEpisodesById(`${series.id}-s1`, {pageSize: 5})),
  getEpisodeById: ({bo, series}) => bo.getEpisodeById(`${series.id}-s1-e01`),
  getRecommendedEpisode: ({bo, series}) => bo.getRecommendedEpisode(series),
  getAssetById: ({bo, film}) => bo.getAssetById(film.id),
  getMediaByIds: ({bo, film}) => bo.getMediaByIds([film.id]),
  getEntitledProducts: ({bo}) => bo.getEntitledProducts(),
  getProductById: ({bo}) => bo.getProductById('31', ProductType.Subscription),
  updateMedia: ({bo, programme}) => bo.updateMedia(programme, UpdateMediaParams.Bookmarks),
  search: ({bo}) =>
    Promise.all(Object.values(bo.search({phrase: 'news', sources: [SearchSource.Vod, SearchSource.Epg]}))),
  getNPVRQuota: ({bo}) => bo.getNPVRQuota(),
  getRecordings: ({bo}) => bo.getRecordings({}),
  getAllRecordingsCacheData: ({bo}) => bo.getAllRecordingsCacheData(),
  getRecordingsStatus: ({bo, programme}) => bo.getRecordingsStatus([programme]),
  getIsRecorded: ({bo, programme}) => bo.getIsRecorded([programme]),
  getDownloadsList: ({bo, device}) => bo.getDownloadsList(device),
  getWatchList: ({bo, profile}) => bo.getWatchList(profile),
  getContinueWatching: ({bo}) =>
    bo.getContinueWatching({vods: 5, series: 5, events: 5, pvr: 5, maxRequested: 50}),
  getRecommendations: ({bo, film: media}) =>
    bo.getRecommendations({offset: 0, pageSize: 20, sources: [RecommendationsSource.Vod], media}),
  getFakeVodRecommendationsSource: ({bo}) => bo.getFakeVodRecommendationsSource(),
  getWatchedMoviesRecommendations: ({bo}) => bo.getWatchedMoviesRecommendations(2, 4),
  getWatchedGenresRecommendations: ({bo}) => bo.getWatchedGenresRecommendations(2, 4),
} satisfies Record<Reading, Read>;
