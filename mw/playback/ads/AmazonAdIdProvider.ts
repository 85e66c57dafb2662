import type {Configuration} from '@/mw/configuration/Configuration';

type AdIds = Configuration['amazonAdIds'];

/** The advertising slot for a content of some length. */
export class AmazonAdIdProvider {
  constructor(private readonly adIds: AdIds) {}

  getAdId(seconds: number): string {
    const minutes = Math.round(seconds / 60);
    if (minutes <= 30) return this.adIds.notExceeding30min;
    return minutes <= 60 ? this.adIds.notExceeding60min : this.adIds.exceeding60min;
  }
}
