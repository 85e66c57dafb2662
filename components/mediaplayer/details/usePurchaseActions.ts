/*
 * Builds the purchase buttons for a title from its purchase status, each calling its handler with
 * that same title. The list holds both, one or neither, and is empty for media that is no title or
 * not yet known.
 */
import {useTranslation} from 'react-i18next';
import type {ZelvoButtonProps} from '@/components/kit/buttons';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import {getBuyButtonText, getRentButtonText} from '@/components/payments/shared/texts/mediaPrices';
import {isTitle} from '@/foundation/domain/guards';
import {getPurchaseStatus} from '@/foundation/media/purchase';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** "Buy" and "Rent", as far as the title can be had so. */
export function usePurchaseActions(
  media: MediaObject | undefined,
  {onBuyPress, onRentPress}: Pick<DetailButtonsHandlers, 'onBuyPress' | 'onRentPress'>,
): ZelvoButtonProps[] {
  const {t, i18n} = useTranslation();
  // Stands before the early return, since hooks must run in the same order in every render.
  usePaymentMethodsKnown();
  if (!isTitle(media)) return [];
  const {buyable, rentable} = getPurchaseStatus(media);
  return [
    ...(buyable ? [{text: getBuyButtonText(t, i18n, media), onPress: () => onBuyPress(media)}] : []),
    ...(rentable ? [{text: getRentButtonText(t, i18n, media), onPress: () => onRentPress(media)}] : []),
  ];
}
