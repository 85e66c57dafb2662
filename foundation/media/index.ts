import * as actions from './actions';
import * as lists from './lists';
import * as pictures from './pictures';
import * as purchase from './purchase';
import * as subtypes from './subtypes';
import * as texts from './texts';
import * as time from './time';

export type {PurchaseStatus} from './purchase';
export type {MediaSubtypes} from './subtypes';

/** Turns media objects into what the user sees. */
export const MediaUtils = {
  ...subtypes,
  ...texts,
  ...time,
  ...pictures,
  ...purchase,
  ...lists,
  ...actions,
};
