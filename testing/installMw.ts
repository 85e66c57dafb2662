import {setMw, type MW} from '@/mw/mw';
import {fake} from './fake';

/** Puts a stand-in behind `mw` that holds only the given members; a test's next call replaces it. */
export function installMw(members: Parameters<typeof fake<MW>>[0]): MW {
  const instance = fake<MW>(members, 'mw');
  setMw(instance);
  return instance;
}
