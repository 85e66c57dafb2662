import {DateUtils} from '@/foundation/core/dates';
import type {Outcome} from './paymentOutcome';

/** No request is under way for longer: what the back office still holds as unpaid then was never paid. */
export const patience = 2 * DateUtils.msInMin;

/** Unless the bank waits for its customer to confirm it. */
export const longestQuestion = 15 * DateUtils.msInMin;

/** What the back office has not decided by then holds up no sale any more. */
export const longestDecision = DateUtils.msInDay;

/** `taken`: the bank has the money for a title, and its order waits to be told. `unread`: nobody could be asked. */
export type Standing = NonNullable<Outcome> | 'taken' | 'unread';

/**
 * `deliver`: the order is told that it is paid, and answers whether it is. `withdraw`: nobody can pay for it any more, so it
 * can be bought again. `giveUp`: so it can, though money may be on its way; the viewer is told.
 */
export type Step = 'end' | 'deliver' | 'withdraw' | 'giveUp';

/** What is tried, one after the other, and from when after the last news. Until then it is waited for. */
type Steps = readonly (readonly [Step, number])[];

const over: Steps = [['end', 0]];
const undecided: Steps = [
  ['deliver', patience],
  ['giveUp', longestDecision],
];
const whicheverWasTold = {
  paid: over,
  refused: over,
  processing: undecided,
  // Sold again, it would be charged twice: only its order ends it.
  taken: [['deliver', 0]],
  unread: [['withdraw', longestDecision]],
} satisfies Partial<Record<Standing, Steps>>;

/** What becomes of a purchase: by what was told of it last, and by what the back office says now. */
export const settling: Record<'nothing' | 'open' | 'processing' | 'paid', Record<Standing, Steps>> = {
  nothing: {
    ...whicheverWasTold,
    open: [
      ['deliver', patience],
      ['withdraw', patience],
    ],
  },
  open: {
    ...whicheverWasTold,
    open: [['withdraw', longestQuestion]],
    // No money is on its way, and what can still be cancelled is not paid.
    unread: [['withdraw', longestQuestion]],
  },
  processing: {...whicheverWasTold, open: undecided},
  paid: {...whicheverWasTold, open: undecided},
};
