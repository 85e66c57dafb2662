import {hostModule} from '@/platform/hostModule';

/** What the device's advertising service bids for. */
export interface AdsRequest {
  content: {
    id: string;
    rating: string;
    genres: string[];
    channel?: string | undefined;
    /** Seconds. */
    duration: number;
  };
  /** The slot that the bids are for. */
  adId: string;
}

/** The advertising service of the device; its answer goes to the ad server as it is. */
export interface NativeAdsModule {
  /** Rejects with a record that has a `message`. */
  getAds(request: AdsRequest): Promise<unknown>;
}

const missingService: NativeAdsModule = {
  getAds: async () => {
    throw new TypeError('This device has no advertising service');
  },
};

export const nativeAdsModule: NativeAdsModule =
  hostModule<NativeAdsModule>('NativeAdsModule') ?? missingService;
