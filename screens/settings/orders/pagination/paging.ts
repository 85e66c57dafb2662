/*
 * Does the arithmetic of the pagination bar: which page numbers are visible and where each button
 * leads. Pages count from 1, and the layout of the platform sets the window size and the step of
 * the double arrows.
 */
import {isBigScreen} from '@/foundation/platform';

export enum NavigationButtonType {
  Increment = 'increment',
  Decrement = 'decrement',
  First = 'first',
  Page = 'page',
  Last = 'last',
  IncrementExtra = 'incrementExtra',
  DecrementExtra = 'decrementExtra',
}

export const bigScreenPaging = {windowSize: 5, centreOffset: 3, arrowStep: 5};
export const touchPaging = {windowSize: 3, centreOffset: 2, arrowStep: 3};
const paging = isBigScreen ? bigScreenPaging : touchPaging;

/** The pages that have a button of their own, and whether the ends have one besides. */
export function getPageWindow(current: number, total: number, {windowSize, centreOffset} = paging) {
  const length = Math.min(total, windowSize);
  // The number of pages ahead of the window. Page 4 of 10 with a window of 5 gives 4 - 3 = 1, so
  // pages 2 to 6; page 9 gives 10 - 5 = 5, so 6 to 10.
  const before = current <= 2 ? 0 : current >= total - 1 ? total - length : current - centreOffset;
  return {
    hasFirst: total > windowSize && current > centreOffset,
    pages: Array.from({length}, (_, index) => before + index + 1),
    hasLast: total > windowSize && current <= total - centreOffset,
  };
}

export function getTargetPage(type: NavigationButtonType, current: number, total: number): number {
  const target = {
    [NavigationButtonType.First]: 1,
    [NavigationButtonType.DecrementExtra]: current - paging.arrowStep,
    [NavigationButtonType.Decrement]: current - 1,
    [NavigationButtonType.Page]: current,
    [NavigationButtonType.Increment]: current + 1,
    [NavigationButtonType.IncrementExtra]: current + paging.arrowStep,
    [NavigationButtonType.Last]: total,
  }[type];
  // The lower bound is applied last, so even a total of 0 gives page 1.
  return Math.max(1, Math.min(total, target));
}
