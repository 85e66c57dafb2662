/**
 * Describes the messages that the back office pushes to the device. An abstract base holds the
 * origin, the contract, the action and an optional delivery window; one subclass adds a typed kind
 * with optional ids and text, the other a free payload. The constructors take what is required,
 * and the optional fields are filled in afterwards.
 */
export enum ActionType {
  New = 'New',
  Update = 'Update',
  Cancel = 'Cancel',
}

export enum OSTVNotificationType {
  CustomerModified = 'CustomerModified',
  ClientModified = 'ClientModified',
  SubscriptionModified = 'SubscriptionModified',
  PurchaseCompleted = 'PurchaseCompleted',
  RecordingModified = 'RecordingModified',
  CustomerPromotionModified = 'CustomerPromotionModified',
  CouponUsed = 'CouponUsed',
  ProfileModified = 'ProfileModified',
  FavoritesModified = 'FavoritesModified',
  WishlistModified = 'WishlistModified',
  WishlistSeriesCollectionModified = 'WishlistSeriesCollectionModified',
  WishlistProductsModified = 'WishlistProductsModified',
  RemindersModified = 'RemindersModified',
  Message = 'Message',
}

/**
 * A received messageType may differ in letter case, so 'popup' equals Popup only after the case
 * has been evened out.
 */
export enum OSTVMessageType {
  Popup = 'Popup',
  CAP = 'CAP',
}

/** What the back office pushes to the device. */
export abstract class Notification {
  /** The notifications that this one concerns. */
  reference: string[] = [];
  /**
   * Each end may be missing on its own, so a reader has to cope with a window that is open on one
   * side or both.
   */
  deliveryWindowStart?: Date | undefined;
  deliveryWindowEnd?: Date | undefined;

  constructor(
    public sourceId: string,
    public instanceId: string,
    public interfaceContract: string,
    public actionType: ActionType,
  ) {}
}

export class OSTVNotification extends Notification {
  profileId?: string | undefined;
  recordingId?: string | undefined;
  payload?: string | undefined;
  /** As received; an `OSTVMessageType` in any letter case, or anything else. */
  messageType?: string | undefined;

  /**
   * The first four parameters have no `public`, since the base class already stores them; only
   * notificationType becomes a field here.
   */
  constructor(
    sourceId: string,
    instanceId: string,
    interfaceContract: string,
    actionType: ActionType,
    public notificationType: OSTVNotificationType,
  ) {
    super(sourceId, instanceId, interfaceContract, actionType);
  }
}

/**
 * Built with the four arguments of the base class. The payload has no known shape and has to be
 * narrowed before use.
 */
export class CustomNotification extends Notification {
  text?: string | undefined;
  payload?: unknown;
}
