import type {OrdersFilter} from './filter/filterOptions';

export interface OrdersQuery {
  page: number;
  /** 0 until the table has been measured. */
  size: number;
  filter: OrdersFilter;
}

interface HistoryPlace {
  query: OrdersQuery;
  orderId: string;
}

let left: HistoryPlace | undefined;
let isReturning = false;

/** In the settings pane the details replace the history. Back finds its page, filter and row again. */
export const historyPlace = {
  leave(place: HistoryPlace): void {
    left = place;
  },
  comeBack(): void {
    isReturning = true;
  },
  get: (): HistoryPlace | undefined => (isReturning ? left : undefined),
  forget(): void {
    isReturning = false;
  },
};
