/*
 * Keeps the download filters in one table, from which both the options of the selector and the
 * test on a single download are made. A new row there serves both.
 */
import type {FilterOption} from '@/components/kit/selectors/FilterSelect';
import {DownloadsFilter, DownloadStatus} from '@/foundation/domain';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';

const filters: [DownloadsFilter, labelKey: string, keeps?: DownloadStatus][] = [
  [DownloadsFilter.All, 'filter.all'],
  [DownloadsFilter.Completed, 'filter.download.completed', DownloadStatus.Complete],
  [DownloadsFilter.Failed, 'filter.download.failed', DownloadStatus.Failed],
];

export const createDownloadFilterOptions = (t: (key: string) => string): FilterOption<DownloadsFilter>[] =>
  filters.map(([filter, labelKey]) => ({key: filter, filter, label: t(labelKey)}));

/**
 * All names no status, so the download's own is compared with itself and passes. Failed against a
 * Complete download compares two different statuses and gives false.
 */
export const filterDownloads = (filter: DownloadsFilter, {status}: DownloadObject): boolean =>
  (filters.find(([candidate]) => candidate === filter)?.[2] ?? status) === status;
