import {createContext} from 'react';
import {doNothing} from '@/foundation/core/functions';

interface DownloadContextValue {
  downloadId?: string | undefined;
  setDownloadId: (id?: string) => void;
}

/** The download that belongs to the title on the screen. */
export const DownloadContext = createContext<DownloadContextValue>({setDownloadId: doNothing});
