/*
 * Picks the back-office adapter for the configured type and returns a new instance of it for each
 * call. The type is read at the call, so the middleware and its configuration have to be in place
 * by then.
 */
import {Log} from '@/foundation/core/log';
import {BOType} from '@/mw/bo-proxy/BOType';
import {mw} from '@/mw/mw';
import type {BOAdapter} from './BOAdapter';

const TAG = 'BOFactory';

export const BOFactory = {
  /** Only the adapter that is asked for is loaded. */
  async createBOAdapter(isAnonymous: boolean): Promise<BOAdapter> {
    const boType = mw.configuration.environment.BOType;
    Log.info(TAG, 'createBOAdapter', {boType, isAnonymous});
    switch (boType) {
      case BOType.CRV8CatalogOnly:
        return new (await import('./crv8/CRV8CatalogAdapter')).CRV8CatalogAdapter();
      case BOType.CRV8:
        return isAnonymous
          ? new (await import('./crv8/AnonymousCRV8Adapter')).AnonymousCRV8Adapter()
          : new (await import('./crv8/CRV8Adapter')).CRV8Adapter();
      // A type without a case of its own is no error: it gets this adapter, and the guest flag is
      // not looked at.
      default:
        return new (await import('./vorlis/VorlisAdapter')).VorlisAdapter();
    }
  },
};
