import {useRef, useState, type RefObject} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {
  useChangeEffect,
  useFunction,
  useLateBinding,
  useLazyEffect,
  usePropsDependentRef,
  useUnmountEffect,
} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
import type {DataFetcher, DataFetcherFactory} from './DataFetcher';
import {DataSource} from './DataSource';
import {useDataEvents, type DataEventOptions} from './useDataEvents';
import {useInView} from './useInView';

/** Milliseconds. What was read longer ago is read again on a return to the screen. */
const maxAge = 30 * DateUtils.msInMin;

const dataSources = new WeakMap<object, unknown>();

/** One for each fetcher: a row that comes back finds what it had. */
const getDataSource = <Item>(
  dataFetcher: DataFetcher<Item> | undefined,
  tag: string | undefined,
): DataSource<Item> | undefined => {
  if (!dataFetcher) return undefined;
  // Only a source over this very fetcher is kept under it.
  const known = dataSources.get(dataFetcher) as DataSource<Item> | undefined;
  if (!known) {
    const made = new DataSource(dataFetcher, tag);
    dataSources.set(dataFetcher, made);
    return made;
  }
  if (tag) known.setTag(tag);
  return known;
};

export type DataSourceOptions<Item> = Omit<DataEventOptions, 'onChange'> & {
  dataFetcherFactory?: DataFetcherFactory<Item> | undefined;
  tag?: string | undefined;
};

interface Held<Item> {
  source: DataSource<Item> | undefined;
  /** It holds the content of the source before, read again. */
  isRenewal: boolean;
}

/**
 * What a row, list or grid shows. Another factory starts anew at once. The same content is read again after a change
 * elsewhere and a long absence: the old source stays until the new one reaches as far, or has ended. So it is after a
 * failure, unless the fetcher can go on with the page that is missing.
 */
export const useDataSource = <Item>({
  dataFetcherFactory,
  tag,
  onRefresh,
  ...dataEvents
}: DataSourceOptions<Item>): Held<Item> & {
  latest: RefObject<DataSource<Item> | undefined>;
  /** Reads the same content again; until that has come, what is shown stays. */
  renew: () => Promise<void>;
  refresh: () => void;
} => {
  const [held, setHeld] = useState<Held<Item>>(() => ({
    source: getDataSource(dataFetcherFactory?.(), tag),
    isRenewal: false,
  }));
  const {source} = held;
  const reattempts = useReattempts();
  const renewal = useRef<DataSource<Item> | undefined>(undefined);
  /** Something has changed since the source was read. */
  const isOutdated = useRef(false);

  const [renewIfDue, bindRenewIfDue] = useLateBinding();
  const isInView = useInView(renewIfDue);
  const renew = useFunction(async (): Promise<void> => {
    // What was never read has nothing to renew.
    if (!source || source.startedAt === Infinity) return;
    const next = getDataSource(dataFetcherFactory?.(), tag);
    if (!next) return;
    if (next === source) {
      // It never starts again: there is nothing else to show than what it has brought.
      onRefresh();
      return;
    }
    renewal.current = next;
    isOutdated.current = true;
    // After a failure the viewer waits for what comes next.
    const isBehind = () => next.getDataLength() < source.getDataLength() + Number(source.failed);
    do {
      // oxlint-disable-next-line no-await-in-loop -- how far a page reaches is known when it has come
      await next.fetchNextPage();
    } while (renewal.current === next && !next.isFinished() && isBehind());
    if (renewal.current !== next) return;
    renewal.current = undefined;
    if (next.failed && next.getDataLength() <= source.getDataLength())
      reattempts.current.schedule(renewIfDue);
    else {
      isOutdated.current = false;
      setHeld({source: next, isRenewal: true});
    }
  });
  /** The source stays, so that no change can be lost: what comes is only added. */
  const goOn = async (failed: DataSource<Item>): Promise<void> => {
    await failed.goOn();
    if (failed.failed) return;
    if (!reattempts.current.isWaiting) reattempts.current.end();
    onRefresh();
  };
  bindRenewIfDue(
    useFunction(() => {
      if (!source || renewal.current || !isInView()) return;
      if (isOutdated.current || DateUtils.getAge(source.startedAt) > maxAge) void renew();
      else if (source.failed) void (source.dataFetcher.canGoOn ? goOn(source) : renew());
    }),
  );

  const dropRenewal = (): void => {
    renewal.current = undefined;
    isOutdated.current = false;
  };
  useUnmountEffect(dropRenewal);
  useChangeEffect(() => {
    dropRenewal();
    setHeld({source: getDataSource(dataFetcherFactory?.(), tag), isRenewal: false});
  }, [dataFetcherFactory]);
  useLazyEffect(() => {
    const tryLater = () => reattempts.current.schedule(renewIfDue);
    if (source?.failed) tryLater();
    source?.failures.on('failed', tryLater);
    return () => {
      source?.failures.off('failed', tryLater);
      reattempts.current.end();
    };
  }, [source]);

  const {refresh} = useDataEvents({...dataEvents, onChange: renew, onRefresh});
  return {...held, latest: usePropsDependentRef(source), renew, refresh};
};
