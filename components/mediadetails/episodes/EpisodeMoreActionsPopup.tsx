/*
 * Gathers the actions for one episode and shows them in a popup. With the lazy entitlement check
 * on, the full title is fetched first; the download is looked up for the resolved title after
 * that, and only then are entries built. Download entries work through the shared download
 * handlers, whose own popups are rendered beside this one. Purchase entries hand the title and its
 * products to the owner and close.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {usePaymentMethodsKnown} from '@/components/kit/mwHooks';
import {getBuyButtonText, getRentButtonText} from '@/components/payments/shared/texts/mediaPrices';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain';
import {getBuyProducts, getRentProducts} from '@/foundation/media';
import {i18n} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {Action} from '../actions/Action';
import {getBuyRentActions} from '../actions/actionGroups';
import {useDownloadActionsHandlers} from '../downloads/useDownloadActionsHandlers';
import {useMediaDownload} from '../downloads/useMediaDownload';
import {getDownloadEntries, getWatchListEntries} from '../popups/moreActionEntries';
import {MoreActionsPopup, type MoreAction} from '../popups/MoreActionsPopup';
import {useFullTitle} from '../popups/useFullTitle';

interface Props {
  media: MediaObject;
  onPurchasePress: (title: TitleObject, products: readonly Product[]) => void;
  onClose: () => void;
}

/** Download, purchase and watch list of one episode of a list. */
export function EpisodeMoreActionsPopup({media, onPurchasePress, onClose}: Props) {
  const {t} = useTranslation();
  usePaymentMethodsKnown();
  // The entries need a title. For other media this stays undefined, and the popup ends up without
  // actions.
  const listed = isTitle(media) ? media : undefined;
  const isLazy = mw.configuration.isLazyEntitlementCheckEnabled;
  const full = useFullTitle(isLazy ? listed : undefined, error =>
    Log.error('EpisodeMoreActionsPopup', `Failed to get title details for media ${media} - got error`, error),
  );
  // Undefined while the details load, which holds back the download lookup as well. If no full
  // title comes, for example after a failed fetch, the listed one is used instead.
  const resolved = full.isLoading ? undefined : (full.title ?? listed);
  const {download, status, isLoading} = useMediaDownload(resolved);
  const downloads = useDownloadActionsHandlers(resolved, onClose);

  const getPurchaseEntry = (title: TitleObject, action: Action): MoreAction => {
    // Returns the press handler for a set of products: the purchase is reported first, then the
    // popup closes.
    const sell = (products: readonly Product[]) => () => {
      onPurchasePress(title, products);
      onClose();
    };
    if (action === Action.BUY) {
      return {
        key: 'buy',
        text: getBuyButtonText(t, i18n, title),
        icon: IconType.Buy,
        onPress: sell(getBuyProducts(title)),
      };
    }
    if (action === Action.RENT) {
      return {
        key: 'rent',
        text: getRentButtonText(t, i18n, title),
        icon: IconType.Rent,
        onPress: sell(getRentProducts(title)),
      };
    }
    // Whatever is neither BUY nor RENT ends here. The entry only tells that a purchase is under
    // way; pressing it does nothing and leaves the popup open.
    return {
      key: 'purchaseInProgress',
      text: t('payments.inProgress'),
      icon: IconType.Buy,
      onPress: doNothing,
    };
  };

  // The order is download, purchase, watch list. The list stays empty until title and download are
  // both known, so entries do not appear with a wrong state and then change.
  const actions =
    resolved && !isLoading
      ? [
          ...getDownloadEntries(resolved, {id: download?.id, status}, downloads, t),
          ...getBuyRentActions(resolved).map(action => getPurchaseEntry(resolved, action)),
          ...getWatchListEntries(media, onClose, t),
        ]
      : [];

  return (
    <>
      <MoreActionsPopup visible actions={actions} loading={full.isLoading || isLoading} onClose={onClose} />
      {downloads.renderDownloadPopup()}
    </>
  );
}
