import {useSyncExternalStore} from 'react';
import {getHashPath} from '@/foundation/core/urls';
import {browserPage} from '@/platform/payments/browserPage';

const readPath = () => getHashPath();

/** Follows the part of the page's address behind the "#". */
export function useHashPath(): {path: string; slug: string} {
  const path = useSyncExternalStore(browserPage.onHashChange, readPath);
  return {path, slug: path.split('?')[0] ?? ''};
}
