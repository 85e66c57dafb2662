/*
 * Decides from entitlement and configuration whether an item gets the not-entitled label or a play
 * icon.
 */
import {EntitlementState, isEvent, isTitle} from '@/foundation/domain';
import {canBePurchasedOrRented} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';

export function shouldDisplayNotEntitledLabel(media: MediaObject): boolean {
  // Events are settled here by their channel, before the lazy check is looked at, and a recorded
  // one never gets the label.
  if (isEvent(media)) return !media.isRecorded && !mw.catalog.isChannelEntitled(media.channelId);
  const {isLazyEntitlementCheckEnabled, purchaseFlowType} = mw.configuration;
  if (isLazyEntitlementCheckEnabled || !isTitle(media)) return false;
  // Outside the message flow the label waits for the payment methods, as the item may yet prove
  // purchasable.
  return (
    media.entitlementState === EntitlementState.NotEntitled &&
    (purchaseFlowType === PurchaseFlowType.Message ||
      (mw.payment.methodsKnown && !canBePurchasedOrRented(media)))
  );
}

/** With the lazy check nobody knows before the press whether the item may be played. */
export const shouldDisplayPlayIcon = (media: MediaObject): boolean =>
  mw.configuration.isLazyEntitlementCheckEnabled || media.isPlayAllowed();
