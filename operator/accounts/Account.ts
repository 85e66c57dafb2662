import type {Programme} from '../catalogue/guide.ts';

export interface Profile {
  id: number;
  username: string;
  main: boolean;
  avatarUri: string | null;
  avatarId: string;
  requiresPin: boolean;
  attributes: Record<string, unknown>;
  /** Newest first. */
  favourites: {mediaId: string; mediaType: string}[];
  progress: Map<string, number>;
  /** Uids, newest first. */
  recentlyWatched: string[];
  consents: Map<string, {version: string; status: 'accept' | 'reject'; date: string}>;
  // Only the query back office knows the rest.
  /** Without one of its own, the account's. */
  pin?: string;
  favouriteChannels: Set<string>;
  /** When each of `recentlyWatched` was last watched. */
  viewedAt: Map<string, number>;
  /** Taken out of continue watching. */
  excluded: Set<string>;
}

interface RecordingBase {
  id: string;
  profileId: number;
  created: number;
  /** Seconds recorded before the start and after the end. */
  guardStart: number;
  guardEnd: number;
  isProtected: boolean;
}

export interface EventRecording extends RecordingBase {
  type: 'Event';
  programme: Programme;
  start: number;
  end: number;
  parentId?: string;
}

export interface SeriesRecording extends RecordingBase {
  type: 'Series';
  seriesUid: string;
  isActive: boolean;
  /** Which showings it takes, by the names of the protocol's arguments. */
  seeds: Map<string, string>;
  /** Of a season's folder, which is not kept but made from the episodes. */
  parentId?: string;
}

export type Recording = EventRecording | SeriesRecording;

export type OrderStatus =
  | 'PENDING_PAYMENT'
  | 'PROCESSING_PAYMENT'
  | 'PENDING_DELIVERY'
  | 'DELIVERED'
  | 'CANCELED'
  | 'PAYMENT_FAILED'
  | 'DELIVERY_FAILED';

export interface Order {
  id: number;
  productId: number;
  productName: string;
  assetUid?: string;
  paymentMethodId: string;
  currency: string;
  amount: number;
  creationDate: string;
  orderStatus: OrderStatus;
  userSubscriptionId?: string;
  /** When the bank's answer is known, and what it will be. */
  settles?: {at: number; status: 'DELIVERED' | 'PAYMENT_FAILED'};
  availableFrom?: string;
  availableTo?: string;
}

export interface Payment {
  id: number;
  orderId: number;
  paymentMethodId: string;
  amount: number;
  currency: string;
  creationDate: string;
  status: 'IN_PROGRESS' | 'PENDING' | 'PENDING_AUTHORIZATION' | 'SUCCESS' | 'ERROR';
  clientSecret?: string;
  /** The card house has taken it in, and has not decided yet. */
  isUndecided?: true;
  message?: string;
  /** Which payment gateway data the customer still needs, such as the reference for the counter. */
  gateway?: {reference: string; resultCode?: string; paymentLink?: string};
  userSubscriptionId?: string;
  /** What part of a subscription it pays for. */
  period?: {start: string; end: string};
  /** For a better plan in the middle of a period. */
  immediateUpgrade?: true;
}

export interface UserSubscription {
  id: string;
  status: 'active' | 'cancelled' | 'delayed' | 'grace_period' | 'suspended' | 'activation_soon' | 'paused';
  productId: number;
  orderId: number;
  changeToOrderId?: number;
  startTime: string;
  endTime: string;
  revoked: boolean;
  trialNow: boolean;
  customerPaymentMethodId?: number;
  /** Set while the bank still waits for the card holder. */
  confirmation?: {clientSecret: string; paymentStatus: string};
  /** Pays for a running plan until the holder of the new card has confirmed that one. */
  confirmedMethodId?: number;
  voucher?: {code: string; discountedPrice: number; discountedUntil: string | null};
}

export interface CustomerPaymentMethod {
  id: number;
  type: 'card' | 'maestro' | 'boleto_bancario' | 'paypal' | 'oxxo';
  paymentSystem: 'stripe' | 'adyen' | 'hyp' | 'spinpro';
  externalId: string | null;
  externalData?: Record<string, unknown>;
  /** Its holder proved who he is when it was stored: he is not asked again. */
  authenticated?: true;
  displayData?: {
    type: string;
    brand?: string;
    lastFourDigits?: string;
    expiryMonth?: number;
    expiryYear?: number;
    shopperEmail?: string;
  };
}

export interface SignOnStep {
  step_id: string;
  kind: 'select-single-choice' | 'select-multi-choice' | 'input-value';
  message_id: string;
  choices?: {alias: string; label: string}[];
}

export interface Account {
  id: string;
  username: string;
  email: string;
  password: string;
  firstName: string;
  surname: string;
  pin: string;
  purchasePin: string;
  address: Record<string, unknown>;
  attributes: Record<string, unknown>;
  activated: boolean;
  registrationComplete: boolean;
  isSubscriber: boolean;
  groups: string[];
  /** Set-top boxes that sign in by their serial number. */
  serialNumbers: string[];
  signOnSteps: SignOnStep[];
  profiles: Profile[];
  devices: {uid: string; name: string}[];
  removedDevices: number;
  streams: Map<string, {assetUid: string; deviceId: string | undefined; lastSign: number}>;
  downloads: {deviceId: string; id: number; assetId: string; status: 'UNAPPROVED' | 'APPROVED'}[];
  recordings: Recording[];
  orders: Order[];
  payments: Payment[];
  subscriptions: UserSubscription[];
  paymentMethods: CustomerPaymentMethod[];
}
