import {Error, ErrorType} from '@/foundation/core/errors';
import {isReelsSupported, SearchSource} from '@/foundation/domain';
import type {QueryValue} from '@/foundation/http';
import type {SearchRequest, SearchResult} from '@/mw/bo-proxy/bo/BOAdapter';
import {AssetTypes} from '@/mw/model/AssetTypes';
import type {Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8SearchEngine} from '../CRV8SearchEngine';
import {CRV8Utils} from '../CRV8Utils';
import {getAdultHeaders} from '../requests/adultHeaders';
import type {Browsing} from './Browsing';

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

export class Search {
  private searchEngine: CRV8SearchEngine | undefined;

  constructor(
    private readonly connection: Connection,
    private readonly browsing: Pick<Browsing, 'getSeriesById'>,
  ) {}

  search(request: SearchRequest): SearchResult {
    this.searchEngine ??= new CRV8SearchEngine({
      sendSearchQuery: (...query) => this.sendSearchQuery(...query),
      getSeriesById: id => this.browsing.getSeriesById(id),
    });
    return this.searchEngine.search(request);
  }

  async sendSearchQuery(source: SearchSource, encodedPhrase: string, params: QueryParams): Promise<unknown> {
    const sourceParams = getSourceParams(source);
    if (!sourceParams) throw new Error(ErrorType.NotSupported, `Not supported source: ${source}`);
    const headers = source === SearchSource.Channel ? undefined : getAdultHeaders();
    const query = {language: this.connection.uiLanguage, ...sourceParams, ...params};
    return this.connection.requester.sendRequest(CRV8Api.sendSearchQuery(encodedPhrase, query, headers));
  }
}
