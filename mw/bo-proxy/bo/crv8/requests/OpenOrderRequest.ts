import {Log} from '@/foundation/core/log';
import {Storage} from '@/foundation/storage';
import type {OrderRequest} from '@/mw/bo-proxy/bo/BOAdapter';

const TAG = 'OpenOrderRequest';

/**
 * The request for an order of which nobody knows yet what has become of it. It outlives a reload of the
 * application, and what fails here never stops a purchase.
 */
export class OpenOrderRequest {
  private readonly storage = new Storage<string>('CRV8Adapter_OpenOrderRequest');

  async is(request: OrderRequest): Promise<boolean> {
    try {
      return (await this.storage.get()) === JSON.stringify(request);
    } catch (error) {
      Log.warn(TAG, 'The open order request could not be read', error);
      return false;
    }
  }

  open(request: OrderRequest): Promise<void> {
    return this.save(JSON.stringify(request));
  }

  close(): Promise<void> {
    return this.save('');
  }

  private async save(text: string): Promise<void> {
    try {
      await this.storage.save(text);
    } catch (error) {
      Log.warn(TAG, 'The open order request could not be kept', error);
    }
  }
}
