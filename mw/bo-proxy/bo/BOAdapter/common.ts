import type {ContentQueryFlags} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/**
 * Pages of a listing. The last page, shorter than asked for or empty, arrives together with `done: true`,
 * so `for await` loses it: call `next()` by hand or use `fetchWholeGeneratorContent`.
 */
export type PageIterator<T = MediaObject> = AsyncIterator<T[], T[], undefined>;

export interface Paging {
  /** Counted from 0; 0 when absent. */
  pageNumber?: number | undefined;
  pageSize: number;
}

export interface Sorting<Type extends string = string> {
  type: Type;
  ascending: boolean;
}

export interface SwimlaneLimits {
  /** The row's place among the page's rows of its kind, counted from 0. */
  index?: number | undefined;
  /** How many rows of its kind the page has. */
  requestedSwimlaneLimit?: number | undefined;
  /** The most items that the row shows. */
  mediaLimit?: number | undefined;
}

export interface ContentQuery extends Paging {
  contentQueryFlags?: ContentQueryFlags | undefined;
  /** The viewer's own filter, a `VodFilter` such as "not seen yet". */
  filter?: string | undefined;
  /** Encoded query parameters that are appended unchanged. */
  filterParameters?: Record<string, string> | undefined;
  swimlaneLimits?: SwimlaneLimits | undefined;
  sorting?: Sorting | undefined;
}

export interface Money {
  amount: number;
  currency: string;
}
