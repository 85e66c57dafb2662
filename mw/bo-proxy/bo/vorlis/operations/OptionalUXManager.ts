/*
 * Builds a UX manager from the environment when both its address and its tenant are set and leaves
 * it undefined otherwise, so that callers can test instance or let ask reject with NotConfigured.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {CRV8Requester, defaultMaxRetries} from '@/foundation/http';
import {UXManager} from '@/mw/cms/UXManager';
import {mw} from '@/mw/mw';

/** The CMS beside the back office, where the operator has one. */
export class OptionalUXManager {
  readonly instance: UXManager | undefined;

  constructor() {
    const {UXMURL: url, UXMTenant: tenant} = mw.configuration.environment;
    this.instance =
      url && tenant
        ? new UXManager(new CRV8Requester({url, tenant, maxRetries: error => defaultMaxRetries(error, 0)}))
        : undefined;
  }

  /**
   * Async, so a missing manager rejects instead of throwing.
   */
  async ask<Answer>(question: (manager: UXManager) => Promise<Answer>): Promise<Answer> {
    if (!this.instance) throw new Error(ErrorType.NotConfigured);
    return question(this.instance);
  }
}
