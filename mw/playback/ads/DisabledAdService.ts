import type {AdService} from './AdService';

export class DisabledAdService implements AdService {
  async getAdHeaders(): Promise<Record<string, never>> {
    return {};
  }
}
