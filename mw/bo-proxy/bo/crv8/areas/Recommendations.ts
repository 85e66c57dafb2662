import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {RecommendationsSource} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {RecommendationsRequest, WatchedRecommendations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {FakeEpgRecommendations} from '@/mw/recommendations/FakeEpgRecommendations';
import {FakeVodRecommendations} from '@/mw/recommendations/FakeVodRecommendations';
import type {RecommendationsEngine} from '@/mw/recommendations/RecommendationsEngine';
import {joinFound} from '../../joinFound';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import {getAdultHeaders} from '../requests/adultHeaders';
import {mediaFromAssets} from '../requests/mediaFromAssets';

export class Recommendations {
  private readonly epgRecommendationsEngine: RecommendationsEngine = new FakeEpgRecommendations();
  private readonly vodRecommendationsEngine: RecommendationsEngine = new FakeVodRecommendations(this);

  constructor(private readonly connection: Connection) {}

  async getRecommendations(request: RecommendationsRequest): Promise<MediaObject[]> {
    if (mw.configuration.moreLikeThisFromBO) return this.getMoreLikeThisRecommendations(request);
    const engines = [
      {source: RecommendationsSource.Epg, engine: this.epgRecommendationsEngine},
      {source: RecommendationsSource.Vod, engine: this.vodRecommendationsEngine},
    ];
    return joinFound(
      engines
        .filter(({source}) => request.sources.includes(source))
        .map(({source, engine}) => engine.getRecommendations({...request, sources: [source]})),
    );
  }

  async getMoreLikeThisRecommendations({
    media,
    offset,
    pageSize,
  }: RecommendationsRequest): Promise<MediaObject[]> {
    if (!media) return [];
    const paging = CRV8Utils.offsetToFixedPaging(offset, pageSize);
    const answer = await this.connection.requester.sendRequest(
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
}
