/*
 * Decides whether the user still has to be asked, and tells the answer by events instead of return
 * values. A check reads the secure storage and raises one of two events; a confirmation writes
 * there first and then raises the confirmed event. Invalidating removes the entry without an
 * event, so listeners learn of it at the next check.
 */
import {EventEmitter} from '@/foundation/events';
import {isWebOS} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';

export enum UserAgreementEvent {
  uidUsageAgreementRequired = 'uidUsageAgreementRequired',
  uidUsageAgreementConfirmed = 'uidUsageAgreementConfirmed',
}

const storageKey = 'UserAgreement-uid';

/** Whether the user agrees to the use of the device's unique id; only webOS asks for it. */
export class UserAgreement extends EventEmitter<Record<UserAgreementEvent, void>> {
  constructor(private readonly isRequired = isWebOS) {
    super();
  }

  async checkUidUsageAgreement(): Promise<void> {
    // Where no agreement is required, the left side decides and the storage is not read.
    const agreed = !this.isRequired || !!(await this.getSavedUidUsageAgreement());
    this.notify(
      agreed ? UserAgreementEvent.uidUsageAgreementConfirmed : UserAgreementEvent.uidUsageAgreementRequired,
    );
  }

  async confirmUidUsageAgreement(): Promise<void> {
    // There is no catch: a failed write still rejects to the caller, after the event has gone out.
    try {
      await this.saveUidUsageAgreement();
    } finally {
      // A full storage keeps nobody from watching.
      this.notify(UserAgreementEvent.uidUsageAgreementConfirmed);
    }
  }

  async invalidateUidUsageAgreement(): Promise<void> {
    await this.clearUidUsageAgreement();
  }

  getSavedUidUsageAgreement(): Promise<string | null> {
    return asyncStorage.getSecureItem(storageKey);
  }

  async saveUidUsageAgreement(): Promise<void> {
    await asyncStorage.setSecureItem(storageKey, 'true');
  }

  async clearUidUsageAgreement(): Promise<void> {
    await asyncStorage.removeSecureItem(storageKey);
  }
}
