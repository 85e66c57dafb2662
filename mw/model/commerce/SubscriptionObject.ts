/*
 * Holds a plan's data together with its products, copied field by field from an init object whose
 * product list may be left out.
 */
import type {ProductObject} from './ProductObject';

interface SubscriptionInit {
  id: string;
  name: string;
  description: string;
  trialPeriod: number;
  gracePeriod: string;
  suspensionPeriod: string;
  mainSubscription: boolean;
  products?: ProductObject[] | undefined;
}

/** A subscription plan. */
export class SubscriptionObject {
  id: string;
  name: string;
  description: string;
  /** Seconds; 0 when there is none. */
  trialPeriod: number;
  /**
   * Unlike the trial period, this and the suspension period are kept as strings.
   */
  gracePeriod: string;
  suspensionPeriod: string;
  /** The plan that gives access to the service. */
  mainSubscription: boolean;
  products: ProductObject[];

  constructor(init: SubscriptionInit) {
    this.id = init.id;
    this.name = init.name;
    this.description = init.description;
    this.trialPeriod = init.trialPeriod;
    this.gracePeriod = init.gracePeriod;
    this.suspensionPeriod = init.suspensionPeriod;
    this.mainSubscription = init.mainSubscription;
    // A missing list becomes a new empty array, so readers can loop without a check; a given array
    // is shared with the caller, not copied.
    this.products = init.products ?? [];
  }
}
