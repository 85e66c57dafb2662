import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Configuration} from '@/mw/configuration/Configuration';
import {nativeAdsModule, type AdsRequest} from '@/platform/ads';
import type {AdService} from './AdService';
import {AmazonAdIdProvider} from './AmazonAdIdProvider';

const TAG = 'AmazonAdService';

const messageOf = (failure: unknown): string | undefined =>
  typeof failure === 'object' && failure !== null && 'message' in failure
    ? String(failure.message)
    : undefined;

/** Passes the bids of the device's advertising service on to the ad server. */
export class AmazonAdService implements AdService {
  private readonly adIdProvider: AmazonAdIdProvider;

  constructor(
    adIds: Configuration['amazonAdIds'],
    private readonly getChannelName: (channelId: string) => string | undefined,
    private readonly ads = nativeAdsModule,
  ) {
    this.adIdProvider = new AmazonAdIdProvider(adIds);
  }

  async getAdHeaders(playable: ContentObject, media: MediaObject): Promise<{aps_params: unknown}> {
    const request = this.prepareRequest(playable, media);
    Log.debug(TAG, 'getAdHeaders: getting ads from NativeAdsModule, parameters:', request);
    let answer: unknown;
    try {
      answer = await this.ads.getAds(request);
    } catch (failure) {
      throw new Error(ErrorType.UnknownError, messageOf(failure)).setUnderlyingError(failure);
    }
    Log.debug(TAG, 'getAdHeaders: NativeAdsModule response:', answer);
    return {aps_params: answer};
  }

  private prepareRequest({externalIds, duration}: ContentObject, media: MediaObject): AdsRequest {
    const id = externalIds.caid;
    if (!id) throw new Error(ErrorType.InvalidParameter, "Content doesn't have caid");
    const rating = media.pcRatings[0]?.value;
    if (!rating) throw new Error(ErrorType.InvalidParameter, "Media doesn't have PC rating");
    const genres = MediaUtils.getMetadataFromMedia(media).imdbGenres;
    const channel = isEvent(media) ? this.getChannelName(media.channelId) : undefined;
    return {content: {id, rating, genres, channel, duration}, adId: this.adIdProvider.getAdId(duration)};
  }
}
