import {DateUtils} from '@/foundation/core/dates';
import {EntitlementState, ProductType} from '@/foundation/domain';
import {toDate, toObject, toText} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {mw} from '@/mw/mw';
import {firstRelated} from './firstRelated';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {PlaybackStreamMapper} from './PlaybackStreamMapper';
import {SportEventMapper} from './SportEventMapper';

export const LiveEventMapper = {
  /** Unless the live status is polled for, the clock decides whether an event with both times is live. */
  liveEventFromJson(json: unknown, isLive?: boolean): LiveEventObject {
    const asset = toObject(json);
    const id = toText(asset['uid']);
    const start = toDate(asset['startTime']);
    const end = toDate(asset['endTime']);
    const isClockEnough = start && end && !mw.configuration.liveEventLiveTimeWindowPollingEnabled;
    const related = firstRelated(asset, 'event-related-asset');

    const product = new ProductObject(id);
    product.type = ProductType.Free;
    product.entitlementState = EntitlementState.Entitled;
    product.relationStart = start;
    product.relationEnd = end;

    return new LiveEventObject({
      id,
      name: toText(asset['title']),
      start: start ?? new Date(0),
      end,
      event:
        related?.['assetType'] === AssetTypes.Sport
          ? SportEventMapper.sportEventFromJson(related)
          : undefined,
      metadata: MetadataMapper.metadataFromJson(asset),
      country: toText(asset['countryOfEvent']),
      language: toText(asset['languageOfEvent']),
      pictures: PictureMapper.picturesFromJson(asset),
      product,
      streams: PlaybackStreamMapper.playbackStreamsFromJson(toObject(asset['externalResources'])['stream']),
      isLive: isClockEnough ? DateUtils.isDateBetween(new Date(), start, end) : isLive,
    });
  },
};
