import type {PageRules} from '@/components/pages/data/splitPage';
import {ContentQueryFlags} from '@/foundation/domain';
import {isTV} from '@/foundation/platform';
import {ComponentType} from '@/mw/cms/model/Component';

/** Only a remote control moves a focus that a dynamic banner could follow. */
export const homePageRules: PageRules = {
  getUnsupportedComponentTypes: () => [ComponentType.SwimlaneWithHighlightedBanner],
  getUnsupportedPromotionalBannerTypes: () => (isTV ? [] : [ComponentType.DynamicBanner]),
  getContentQueryFlags: types =>
    isTV && types.includes(ComponentType.DynamicBanner)
      ? ContentQueryFlags.ShortSynopsis
      : ContentQueryFlags.None,
};
