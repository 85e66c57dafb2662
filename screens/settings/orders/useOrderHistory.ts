import {useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import type {OrderList} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import {noFilter, type OrdersFilter} from './filter/filterOptions';
import type {OrdersQuery as Query} from './historyPlace';

async function loadOrders({page, size, filter}: Query): Promise<OrderList> {
  const orderStatus = filter === noFilter ? undefined : filter;
  const list = await mw.catalog.getOrderList({page, size, sort: true, orderStatus});
  const media = await mw.catalog.getMediaByIds(list.content.flatMap(({mediaId}) => mediaId || []));
  const content = list.content.map(item => ({
    ...item,
    name: media.find(({id}) => id === item.mediaId)?.name || item.name,
  }));
  return {...list, content};
}

/** One page of the customer's orders; after a failure the one before stays. */
export function useOrderHistory(start: Query = {page: 1, size: 0, filter: noFilter}) {
  const [query, setQuery] = useState(start);
  const [answer, setAnswer] = useState<{query: Query; list: OrderList | undefined}>();

  useEffect(() => {
    if (query.size === 0) return undefined;
    let isLatest = true;
    const settle = (list?: OrderList) => {
      if (isLatest) setAnswer(before => ({query, list: list ?? before?.list}));
    };
    loadOrders(query).then(settle, (error: unknown) => {
      Log.error('SettingsOrdersScreen', 'Failed to get order list', error);
      settle();
    });
    return () => {
      isLatest = false;
    };
  }, [query]);

  const change = (getChanges: (before: Query) => Partial<Query>) =>
    setQuery(before => {
      const next = {...before, ...getChanges(before)};
      const isSame = next.page === before.page && next.size === before.size && next.filter === before.filter;
      return isSame ? before : next;
    });

  const list = answer?.list;
  return {
    ...query,
    list,
    loading: answer?.query !== query,
    totalPages: list ? Math.ceil(list.totalElements / query.size) : 0,
    reload: () => setQuery(before => ({...before})),
    setPage: (page: number) => change(() => ({page})),
    setFilter: (filter: OrdersFilter) => change(() => ({filter, page: 1})),
    setSize: (size: number) => change(before => (size === before.size ? {} : {size, page: 1})),
  };
}
