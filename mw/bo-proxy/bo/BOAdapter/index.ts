import type {EventEmitter} from '@/foundation/events';
import type {BOEventPayloads} from '@/mw/bo-proxy/bo/BOEvent';
import type {AccountOperations} from './AccountOperations';
import type {CatalogueOperations} from './CatalogueOperations';
import type {ChannelOperations} from './ChannelOperations';
import type {CMSOperations} from './CMSOperations';
import type {CustomerOperations} from './CustomerOperations';
import type {DownloadOperations} from './DownloadOperations';
import type {PaymentOperations} from './PaymentOperations';
import type {PlaybackOperations} from './PlaybackOperations';
import type {ProfileOperations} from './ProfileOperations';
import type {RecordingOperations} from './RecordingOperations';
import type {SessionOperations} from './SessionOperations';
import type {SubscriptionOperations} from './SubscriptionOperations';
import type {ViewerListOperations} from './ViewerListOperations';

export type * from '@/mw/model/commerce/CustomerPaymentMethod';
export type * from '@/mw/model/commerce/OrderListItem';
export type * from '@/mw/model/commerce/paymentSlips';
export type * from '@/mw/model/commerce/subscriptionAnswers';
export type * from '@/mw/model/commerce/SubscriptionPayment';
export type * from '@/mw/model/commerce/SubscriptionPaymentInfo';
export type {UserSubscriptionVoucher} from '@/mw/model/commerce/UserSubscriptionObject';
export type * from './AccountOperations';
export type * from './CatalogueOperations';
export type * from './ChannelOperations';
export type * from './CMSOperations';
export type * from './common';
export type * from './CustomerOperations';
export type * from './DownloadOperations';
export type * from './PaymentOperations';
export type * from './PlaybackOperations';
export type * from './ProfileOperations';
export type * from './RecordingOperations';
export type * from './SessionOperations';
export type * from './SubscriptionOperations';
export type * from './ViewerListOperations';

/**
 * Every operation that a back office may offer. One that the active back office lacks fails with
 * `NotSupported` or `NotImplemented`: operations that return a promise reject, the others throw.
 */
export interface BackOfficeOperations
  extends
    SessionOperations,
    ProfileOperations,
    ViewerListOperations,
    ChannelOperations,
    CMSOperations,
    PlaybackOperations,
    CatalogueOperations,
    RecordingOperations,
    CustomerOperations,
    AccountOperations,
    DownloadOperations,
    PaymentOperations,
    SubscriptionOperations {}

/** The active back office, reached only through `boProxy.bo`. */
export interface BOAdapter extends EventEmitter<BOEventPayloads>, BackOfficeOperations {}
