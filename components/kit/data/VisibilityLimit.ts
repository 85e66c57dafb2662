import type {LimitedFetcher} from '@/components/kit/animation';
import {mw} from '@/mw/mw';
import type {DataFetcher} from './DataFetcher';

/** How many items a row may show, and the way to all of them. */
export interface VisibilityLimit<Context = undefined> {
  name: string;
  label: string;
  onPress: () => void;
  shouldApply: (context: Context) => boolean;
  /** Absent or 0: the limit of the configuration. */
  limit?: number | undefined;
  /** Offer the action also where nothing was cut. */
  alwaysShowAction?: boolean | undefined;
}

/** An action that stands in a row as its last item. */
export class NamedAction {
  constructor(
    readonly name: string,
    readonly label: string,
    readonly onPress: () => void,
  ) {}
}

export type LimitedAsyncIterableIterator<Item, Context = undefined> = DataFetcher<Item> &
  LimitedFetcher<VisibilityLimit<Context>>;

type Limits<Context> = readonly VisibilityLimit<Context>[] | undefined;

const getLimit = ({limit}: {limit?: number | undefined}) => limit || mw.configuration.swimlaneContentLimit;

/** The smallest limit that applies; of equal ones the first. */
export function findVisibilityLimit<Context>(
  limits: Limits<Context>,
  context: Context,
): VisibilityLimit<Context> | undefined {
  let found: VisibilityLimit<Context> | undefined;
  for (const rule of limits ?? []) {
    if (getLimit(rule) > 0 && rule.shouldApply(context) && (!found || getLimit(rule) < getLimit(found)))
      found = rule;
  }
  return found;
}

function cut<Item, Context>(
  source: DataFetcher<Item>,
  rule: VisibilityLimit<Context>,
): LimitedAsyncIterableIterator<Item, Context> {
  let room = getLimit(rule);
  let isFinished = false;
  return {
    async next() {
      if (isFinished) return {done: true};
      const page = await source.next();
      const items = page.value ?? [];
      const value = items.slice(0, room);
      isFinished = Boolean(page.done) || items.length > room;
      room -= value.length;
      return {value, done: isFinished};
    },
    isLimited: () => room === 0,
    getAction: () => rule,
    alwaysShowAction: rule.alwaysShowAction ?? false,
  };
}

/** Cuts the content at the limit that applies, and carries its action. */
export function createLimitedAsyncIterator<Item, Context>(
  source: DataFetcher<Item>,
  limits: Limits<Context>,
  context: Context,
): DataFetcher<Item> {
  const rule = findVisibilityLimit(limits, context);
  return rule ? cut(source, rule) : source;
}

/** Ends content that was cut with the action as an item. */
export function createShowAllAsyncIterator<Item, Context>(
  source: DataFetcher<Item>,
  limits: Limits<Context>,
  context: Context,
): DataFetcher<Item | NamedAction> {
  const rule = findVisibilityLimit(limits, context);
  if (!rule) return source;
  const limited = cut(source, rule);
  return {
    async next() {
      if (limited.isLimited()) return {done: true};
      const page = await limited.next();
      if (!limited.isLimited()) return page;
      return {
        value: [...(page.value ?? []), new NamedAction(rule.name, rule.label, rule.onPress)],
        done: true,
      };
    },
  };
}
