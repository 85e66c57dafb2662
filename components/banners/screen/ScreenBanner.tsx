import {memo} from 'react';
import {useFunction} from '@/foundation/hooks';
import type {PromotionalBannerProps} from '../BannerProps';
import {PromotionalBanner} from '../PromotionalBanner';
import {canHoldFocus, type PromotionalBannerMode} from '../PromotionalBannerMode';

interface Props extends Omit<PromotionalBannerProps, 'onHeightChange' | 'onLoaded' | 'onReady'> {
  /** Its key among the banners of the screen. */
  name: string;
  storeHeight: (mode: PromotionalBannerMode, height: number) => void;
  markReady: (name: string) => void;
  remove: (name: string) => void;
}

/** One banner of a screen. What else happens on the screen does not draw it again. */
export const ScreenBanner = memo(function ScreenBanner({
  name,
  storeHeight,
  markReady,
  remove,
  ...props
}: Props) {
  const {mode} = props;
  const onHeightChange = useFunction((height: number) => storeHeight(mode, height));
  const onLoaded = useFunction((empty: boolean, height: number) =>
    empty ? remove(name) : storeHeight(mode, height),
  );
  const onReady = useFunction(() => markReady(name));
  return (
    <PromotionalBanner {...props} {...{onHeightChange, onLoaded, onReady}} holdFocus={canHoldFocus(mode)} />
  );
});
