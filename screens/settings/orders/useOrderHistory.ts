/*
 * Holds the query of the order history and loads the page it describes. Setters change the query,
 * and a changed page, size or filter triggers a new load. Nothing is requested while the size is
 * 0, which counts as loading.
 */
import {useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import type {OrderList} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import {noFilter, type OrdersFilter} from './filter/filterOptions';
import type {OrdersQuery as Query} from './historyPlace';

async function loadOrders({page, size, filter}: Query): Promise<OrderList> {
  const orderStatus = filter === noFilter ? undefined : filter;
  const list = await mw.catalog.getOrderList({page, size, sort: true, orderStatus});
  // Orders without a media id are dropped from the lookup; they keep their own name below, as do
  // those whose media is not found.
  const media = await mw.catalog.getMediaByIds(list.content.flatMap(({mediaId}) => mediaId || []));
  const content = list.content.map(item => ({
    ...item,
    name: media.find(({id}) => id === item.mediaId)?.name || item.name,
  }));
  return {...list, content};
}

/** One page of the customer's orders; until it has come the one before stays. */
export function useOrderHistory(start: Query = {page: 1, size: 0, filter: noFilter}) {
  const [query, setQuery] = useState(start);
  const {page, size, filter} = query;
  const {
    data: list,
    isLoading,
    reload,
  } = useScreenData(() => loadOrders(query), [page, size, filter], {enabled: size > 0, keepsLast: true});

  const change = (getChanges: (before: Query) => Partial<Query>) =>
    setQuery(before => ({...before, ...getChanges(before)}));

  return {
    ...query,
    list,
    loading: isLoading || size === 0,
    totalPages: list ? Math.ceil(list.totalElements / size) : 0,
    reload,
    setPage: (next: number) => change(() => ({page: next})),
    setFilter: (next: OrdersFilter) => change(() => ({filter: next, page: 1})),
    // Measuring the same size again changes nothing. A different size returns to page 1, since the
    // old page number would cover other orders.
    setSize: (next: number) => change(before => (next === before.size ? {} : {size: next, page: 1})),
  };
}
