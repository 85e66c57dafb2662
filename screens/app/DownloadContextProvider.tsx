/*
 * Holds one download id for the tree below; the memoised value changes with the id alone, sparing
 * consumers needless renders.
 */
import {useMemo, useState, type ReactNode} from 'react';
import {DownloadContext} from '@/components/kit/icons/DownloadContext';

export function DownloadContextProvider({children}: {children?: ReactNode}) {
  const [downloadId, setDownloadId] = useState<string>();
  return (
    <DownloadContext value={useMemo(() => ({downloadId, setDownloadId}), [downloadId])}>
      {children}
    </DownloadContext>
  );
}
