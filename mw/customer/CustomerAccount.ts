/*
 * Manages a customer's account: purchase PIN, consents, registration, deletion, feedback and saved
 * credentials. Account requests go to the back office through boProxy, while the consent lists
 * come from mw.cms; outcomes return to the caller as promises, and registration also notifies
 * listeners through the inherited emitter. The consent methods share state: getNewConsents looks
 * at the guest flag and both profiles, and migrateEULAConsent reads the accepted licence version
 * and adds to consentsInfo. Nothing in the class loads these fields, so they have to be filled
 * before those methods are called.
 */
import {Error, Errors, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentSlug, ConsentType, FeedbackEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {CookieName} from '@/mw/backOffice/CookieName';
import type {
  AccountData,
  Consent,
  ConsentInfo,
  CustomerData,
  RegistrationRequest,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {legacyCredentialsStorage} from '@/mw/sso/LegacyCredentialsStorage';
import type {LoginCredentials} from '@/mw/sso/LoginCredentials';
import {ConsentsSortPredicates, findUndecided, markAnswers, type AnsweredConsent} from './consents';
import {CustomerEvent, type CustomerEvents} from './CustomerEvent';
import type {Profile} from './Profile';

const TAG = 'Customer';

/** What the customer can do with the account itself, whatever the profile. */
export abstract class CustomerAccount extends EventEmitter<CustomerEvents> {
  /**
   * Undefined until assigned from outside this class. migrateEULAConsent searches it and appends
   * to it in place, so whoever holds the same array sees the new entry.
   */
  consentsInfo: ConsentInfo[] | undefined;
  acceptedEULAVersion: string | undefined;
  customData: CustomerData['customData'];
  mainProfile: Profile | undefined;
  currentProfile: Profile | undefined;
  /**
   * Only read in this class, through isAnonymous; subclasses can change it. While it is true,
   * getNewConsents gives an empty list without sending a request.
   */
  protected guest = false;

  constructor(private readonly externalCookiesHandler: ExternalCookiesHandler) {
    super();
  }

  get isAnonymous(): boolean {
    return this.guest;
  }

  getCustomData(): CustomerData['customData'] {
    return this.customData;
  }

  // Purchase PIN

  async checkPurchasePin(pin: string): Promise<void> {
    // There is no result to inspect: resolving means that verification raised no error. A failure
    // is logged and thrown on, so the caller has to handle the rejection.
    try {
      await boProxy.bo.verifyPurchasePin(pin);
    } catch (error) {
      Log.error(TAG, 'Error verifying purchase pin:', error);
      throw error;
    }
  }

  async setPurchasePin(pin: string): Promise<void> {
    try {
      await boProxy.bo.setPurchasePin(pin);
    } catch (error) {
      Log.error(TAG, 'Error setting purchase pin:', error);
      throw error;
    }
  }

  // Consents

  async setConsent(name: string, version: string, accepted: boolean, customerId?: string): Promise<void> {
    const consent = `consent: ${name}, version: ${version}, accepted: ${accepted}`;
    try {
      await boProxy.bo.setConsent(name, version, accepted, customerId);
      Log.info(TAG, `Successfully updated ${consent}`);
    } catch (error) {
      Log.error(TAG, `Could not update ${consent}, error:`, error);
      throw error;
    }
  }

  /** Everything that the operator asks consent for, with the customer's answers. */
  async getConsents(
    compare = ConsentsSortPredicates.byTitle,
    includeDecisions = true,
  ): Promise<AnsweredConsent[]> {
    try {
      // Both requests run at the same time, and a failure of either rejects the whole call. With
      // includeDecisions false, no decisions are requested and markAnswers gets an empty array.
      const [consents, decisions] = await Promise.all([
        mw.cms.getConsentList(),
        includeDecisions ? mw.cms.getConsentInfoList() : [],
      ]);
      Log.info(TAG, `Received consents: ${consents.length}, decisions: ${decisions.length}`);
      // Sorting works in place, so the copy keeps the array received from mw.cms in its own order.
      return markAnswers([...consents].sort(compare), decisions);
    } catch (error) {
      Log.error(TAG, 'Could not retrieve consents:', error);
      throw error;
    }
  }

  /** What the account holder has yet to decide on. */
  async getNewConsents(compare = ConsentsSortPredicates.byType(ConsentType.Mandatory)): Promise<Consent[]> {
    // A guest or a profile that is not the main one simply has nothing to decide here and gets an
    // empty list. These checks run before any request is made.
    if (this.isAnonymous) {
      Log.info(TAG, 'New consents are not available in anonymous mode');
      return [];
    }
    if (!this.currentProfile?.isMain) {
      Log.info(TAG, 'New consents are available only for main profiles');
      return [];
    }
    // Thrown outside the try block, so this error reaches the caller. A failed request further
    // down is logged and ends in an empty list instead, which means that an empty list does not
    // prove that everything has been decided.
    if (!this.mainProfile) {
      Log.error(TAG, 'Unable to get new consents - main profile is missing');
      throw Errors.MainProfileNotFound;
    }
    try {
      const [consents, decisions] = await Promise.all([mw.cms.getConsentList(), mw.cms.getConsentInfoList()]);
      const undecided = findUndecided(consents, decisions).sort(compare);
      Log.info(TAG, `Got ${undecided.length} new consents`);
      return undecided;
    } catch (error) {
      Log.error(TAG, 'Failed to get new consents - got error', error);
      return [];
    }
  }

  /** The licence was once accepted outside the consents; takes such an answer over without waiting. */
  migrateEULAConsent(): void {
    const name = ConsentSlug.ZelvoEula;
    const version = this.acceptedEULAVersion;
    // An empty or undefined version leaves nothing to migrate. Among the consents, only an
    // accepted entry of this name counts as already taken over.
    if (!version || this.consentsInfo?.some(consent => consent.name === name && consent.accepted)) return;
    Log.info(TAG, `Migrating EULA consent version ${version} to new consents`);
    // Recorded before the request is answered, so that a second call finds the accepted entry and
    // returns instead of sending it again.
    this.consentsInfo?.push({name, version, accepted: true});
    // The method returns nothing to wait for, and setConsent rethrows after logging. Without this
    // handler a failure would become an unhandled rejection.
    this.setConsent(name, version, true).catch((error: unknown) => {
      Log.error(TAG, 'Error while migrating EULA consent', error);
    });
  }

  // Account

  async register(account: RegistrationRequest): Promise<unknown> {
    let answer: unknown;
    try {
      answer = await boProxy.bo.registerAccount(account);
    } catch (error) {
      Log.error(TAG, 'Registration error', error);
      // Listeners are told before the error is thrown on, so they and the caller both learn of the
      // failure.
      this.notify(CustomerEvent.RegistrationError);
      throw error;
    }
    // Kept outside the try block: an error raised while notifying would otherwise be reported as a
    // failed registration.
    this.notify(CustomerEvent.Registered);
    return answer;
  }

  async getAccount(): Promise<AccountData> {
    // Passed straight through: a failure rejects to the caller without being logged or announced
    // here.
    return boProxy.bo.getAccount();
  }

  async validate(account: AccountData): Promise<unknown> {
    return boProxy.bo.validateAccount(account);
  }

  async update(changes: AccountData): Promise<unknown> {
    return boProxy.bo.updateAccount(changes);
  }

  async sendAccountActivationNotification(emailOrUsername: string): Promise<unknown> {
    return boProxy.bo.sendAccountActivationNotification(emailOrUsername);
  }

  async requestAccountDelete(): Promise<unknown> {
    return boProxy.bo.requestAccountDelete();
  }

  /** With the code that the customer has been sent. */
  async deleteAccount(code: string): Promise<unknown> {
    return boProxy.bo.deleteAccount(code);
  }

  // Before any login

  static async activateAccount(accountId: string, token: string): Promise<unknown> {
    // Static, as it needs no customer state: it can be called on the class without an instance.
    return boProxy.bo.activateAccount(accountId, token);
  }

  static async resetPassword(emailOrUsername: string): Promise<unknown> {
    return boProxy.bo.resetPassword(emailOrUsername);
  }

  static async setPassword(password: string, token: string): Promise<unknown> {
    return boProxy.bo.setPassword(password, token);
  }

  static async requestEmailChange(): Promise<unknown> {
    return boProxy.bo.requestEmailChange();
  }

  static async verifyChangeEmailCode(code: string): Promise<unknown> {
    return boProxy.bo.verifyChangeEmailCode(code);
  }

  static async verifyNewEmail(email: string, code: string): Promise<unknown> {
    return boProxy.bo.verifyNewEmail(email, code);
  }

  static async confirmChangeEmail(token: string): Promise<unknown> {
    return boProxy.bo.confirmChangeEmail(token);
  }

  // Feedback and saved credentials

  async sendFeedback(feedbackKey: string, freeText: string): Promise<void> {
    // The analytics client is optional. As the method is async, its absence shows as a rejected
    // promise, not as a synchronous throw.
    if (!boProxy.analytics) throw new Error(ErrorType.NotImplemented, 'Analytics client not initialized');
    const event = new FeedbackEvent(feedbackKey, freeText);
    await boProxy.analytics.sendFeedbackEvents([FeedbackEvent.eventToPayloadEvent(event)]);
  }

  async getSavedCredentials(): Promise<Partial<LoginCredentials> | undefined> {
    // Stored credentials win over the cookie. The cookie yields a username alone, which is why the
    // result is partial, and a missing or empty cookie gives undefined.
    const saved = await legacyCredentialsStorage.getSavedCredentials();
    if (saved) return saved;
    const username = this.externalCookiesHandler.getCookie(CookieName.UserName);
    return username ? {username} : undefined;
  }

  async clearSavedCredentials(): Promise<void> {
    // Both sources have to be cleared, or getSavedCredentials would still find a username in the
    // cookie. The cookie goes first, so a storage failure does not prevent that step.
    this.externalCookiesHandler.clearCookie(CookieName.UserName);
    await legacyCredentialsStorage.clearSavedCredentials();
  }
}
