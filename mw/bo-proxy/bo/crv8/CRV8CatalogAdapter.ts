import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isReelsSupported, RecommendationsSource, SearchSource, type ProductType} from '@/foundation/domain';
import type {QueryValue} from '@/foundation/http';
import type {
  BOAdapter,
  PageIterator,
  PVRQuota,
  RecommendationsRequest,
  RecordingsCache,
  SearchRequest,
  SearchResult,
  WatchedRecommendations,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import {createRecommendationsEngine} from '@/mw/recommendations/createRecommendationsEngine';
import type {RecommendationsEngine} from '@/mw/recommendations/RecommendationsEngine';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {getAdultHeaders} from './catalog/adultHeaders';
import {TAG} from './catalog/ConnectedAdapter';
import {mediaFromAssets} from './catalog/mediaFromAssets';
import {PagesAdapter} from './catalog/PagesAdapter';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {CRV8Api} from './CRV8Api';
import {CRV8SearchEngine} from './CRV8SearchEngine';
import {CRV8Utils} from './CRV8Utils';
import {toObject} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';

type QueryParams = Record<string, QueryValue>;

const assetTypeParameter = 'parameters[assetType]';
const vodAssetTypes = [AssetTypes.Movie, AssetTypes.Series, AssetTypes.Show, AssetTypes.Episode].join(',');

/** What tells the sources apart in the one search of the back office; nothing: there is no such source. */
const getSourceParams = (source: SearchSource): QueryParams | undefined => {
  const fields = CRV8Utils.getCatalogueSearchFieldsParam();
  switch (source) {
    case SearchSource.Channel:
      return {[assetTypeParameter]: AssetTypes.Stations};
    case SearchSource.Epg:
      return {fields, [assetTypeParameter]: AssetTypes.Event};
    case SearchSource.Vod:
      return {fields, [assetTypeParameter]: vodAssetTypes};
    case SearchSource.Reel:
      return isReelsSupported ? {[assetTypeParameter]: AssetTypes.Reel} : undefined;
    default:
      return undefined;
  }
};

/**
 * The version-8 back office without its shop. Each group of operations has a class of its own under
 * `catalog`; this one adds search and recommendations. Adapters with a shop override what it refuses.
 */
export class CRV8CatalogAdapter extends PagesAdapter implements BOAdapter {
  static getAdultHeaders = getAdultHeaders;

  protected readonly epgRecommendationsEngine: RecommendationsEngine | undefined;
  protected readonly vodRecommendationsEngine: RecommendationsEngine | undefined;
  private searchEngine: CRV8SearchEngine | undefined;

  constructor() {
    super();
    this.epgRecommendationsEngine = createRecommendationsEngine(RecommendationsSource.Epg, this);
    this.vodRecommendationsEngine = createRecommendationsEngine(RecommendationsSource.Vod, this);
  }

  // Search

  search(request: SearchRequest): SearchResult {
    this.searchEngine ??= new CRV8SearchEngine(this);
    return this.searchEngine.search(request);
  }

  async sendSearchQuery(source: SearchSource, encodedPhrase: string, params: QueryParams): Promise<unknown> {
    const sourceParams = getSourceParams(source);
    if (!sourceParams) throw new Error(ErrorType.NotSupported, `Not supported source: ${source}`);
    const headers = source === SearchSource.Channel ? undefined : getAdultHeaders();
    const query = {language: this.uiLanguage, ...sourceParams, ...params};
    return this.crv8Requester.sendRequest(CRV8Api.sendSearchQuery(encodedPhrase, query, headers));
  }

  // Recommendations

  async getRecommendations(request: RecommendationsRequest): Promise<MediaObject[]> {
    if (mw.configuration.moreLikeThisFromBO) return this.getMoreLikeThisRecommendations(request);
    const engines = [
      {name: 'EPG', source: RecommendationsSource.Epg, engine: this.epgRecommendationsEngine},
      {name: 'VOD', source: RecommendationsSource.Vod, engine: this.vodRecommendationsEngine},
    ];
    const lists = await Promise.all(
      engines
        .filter(({source}) => request.sources.includes(source))
        .map(async ({name, source, engine}) => {
          if (engine) return engine.getRecommendations({...request, sources: [source]});
          Log.error(TAG, `${name} recommendations engine not created!`);
          return [];
        }),
    );
    return lists.flat();
  }

  async getMoreLikeThisRecommendations({
    media,
    offset,
    pageSize,
  }: RecommendationsRequest): Promise<MediaObject[]> {
    if (!media) return [];
    const paging = CRV8Utils.offsetToFixedPaging(offset, pageSize);
    const answer = await this.crv8Requester.sendRequest(
      CRV8Api.getMoreLikeThis(media.id, paging, getAdultHeaders()),
    );
    return mediaFromAssets(toObject(answer)['content']);
  }

  async getFakeVodRecommendationsSource(): Promise<CMSFilter | null> {
    const value = mw.configuration.vodRecommendationsFilter;
    if (value) return {value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0};
    Log.debug(TAG, 'VODRecommendationsFilter not defined!');
    return null;
  }

  async getWatchedMoviesRecommendations(_rows: number, _perRow: number): Promise<WatchedRecommendations[]> {
    throw new Error(ErrorType.NotImplemented);
  }

  async getWatchedGenresRecommendations(_rows: number, _perRow: number): Promise<WatchedRecommendations[]> {
    throw new Error(ErrorType.NotImplemented);
  }

  // Nothing is recorded and nothing is sold

  override async getNPVRQuota(): Promise<PVRQuota> {
    return {available: 0, remaining: 0};
  }

  override async getAllRecordingsCacheData(): Promise<RecordingsCache> {
    return new Map();
  }

  // oxlint-disable-next-line require-yield -- the first page already fails
  async *getOwned(_request: {pageSize: number; source: OwnedSource}): PageIterator {
    throw new Error(ErrorType.NotSupported);
  }

  async getProductById(_id: string, _type?: ProductType): Promise<ProductObject> {
    throw new Error(ErrorType.NotSupported);
  }
}
