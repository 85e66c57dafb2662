import type {ConsentType} from '@/foundation/domain';
import type {Device} from '@/mw/customer/Device';
import type {Profile} from '@/mw/customer/Profile';
import type {PVRQuota} from './RecordingOperations';

/** The customer's answer to a consent. */
export interface ConsentInfo {
  name: string;
  version?: string | undefined;
  accepted: boolean;
  timestamp?: Date | undefined;
}

/** A consent that the CMS defines; further members pass through as the server sent them. */
export interface Consent {
  name: string;
  version: string;
  title: string;
  type: ConsentType;
  shortDescription?: string | undefined;
  /** The text to agree to. */
  consent: string;
  isDefaultChecked: boolean;
  [member: string]: unknown;
}

export interface CustomerData {
  id?: string | undefined;
  externalId?: string | undefined;
  defaultProfileId?: string | undefined;
  regionId?: string | undefined;
  stylingName?: string | undefined;
  /** Of the licence, where it was accepted outside the consents. */
  acceptedEULAVersion?: string | undefined;
  consentsInfo?: ConsentInfo[] | undefined;
  isAnonymous?: boolean | undefined;
  /** Extras of the operator. */
  customData?: Record<string, unknown> | undefined;
  profiles?: Profile[] | undefined;
  mainProfile?: Profile | undefined;
  pvrQuota?: PVRQuota | undefined;
}

export interface CustomerOperations {
  getCustomer(): Promise<CustomerData>;
  registerDevice(device: Device): Promise<void>;
  unregisterDevices(devices: Device[], pin?: string): Promise<void>;
  getDevices(): Promise<Device[]>;
  /** Without an id: for the current customer. */
  setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void>;
  getConsentList(): Promise<Consent[]>;
  getConsentInfoList(): Promise<ConsentInfo[]>;
}
