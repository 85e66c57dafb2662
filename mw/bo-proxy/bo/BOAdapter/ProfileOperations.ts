import type {PurchaseAuthorizationMethod} from '@/foundation/domain';
import type {Error} from '@/foundation/core/errors';
import type {Avatar} from '@/mw/customer/Avatar';
import type {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import type {PinState} from '@/mw/customer/PinState';
import type {Profile} from '@/mw/customer/Profile';

export interface ProfileProperties {
  name?: string | undefined;
  pinState?: PinState | undefined;
  /** Any further property that the back office can keep for a profile. */
  [property: string]: unknown;
}

/** `error` beside `profileCreated: true`: the profile exists, but its further properties could not be set. */
export interface ProfileCreationResult {
  profileCreated: boolean;
  error?: Error | undefined;
}

export interface ProfileOperations {
  getProfile(id: string): Promise<Profile>;
  /** `isUnattended`: nobody is to be asked when they cannot be read. */
  getProfiles(options?: {isUnattended?: boolean}): Promise<Profile[]>;
  createProfile(properties: ProfileProperties, pin?: string): Promise<ProfileCreationResult>;
  deleteProfile(profile: Profile, pin?: string): Promise<void>;
  setNameForProfile(profile: Profile, name: string, pin?: string): Promise<void>;
  setPinForProfile(profile: Profile, newPin: string, pin?: string): Promise<void>;
  setDataForProfile(profile: Profile, property: string, value: unknown, pin?: string): Promise<void>;

  getAvatars(): Promise<Avatar[]>;
  getAvatarById(id: string): Promise<Avatar>;
  getDefaultAvatar(): Promise<Avatar>;
  setAvatar(profile: Profile, avatar: Avatar): Promise<void>;

  getPinProtectionLevel(): PinProtectionLevel;
  /** Rejects with `IncorrectPin` when the PIN is wrong. */
  verifyProfilePin(profile: Profile, pin: string): Promise<void>;
  isPurchasePinSupported(): boolean;
  getPurchaseAuthorizationMethod(): PurchaseAuthorizationMethod;
  setPurchasePin(pin: string): Promise<void>;
  verifyPurchasePin(pin: string): Promise<void>;
}
