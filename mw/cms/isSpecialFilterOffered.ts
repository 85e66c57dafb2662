import {mw} from '@/mw/mw';
import {AnonymousSpecialFilters, isSpecialFilter, type SpecialFilter} from './model/CMSFilter';

/** An anonymous customer has no lists and purchases of their own. */
export const isSpecialFilterOffered = (value: unknown): value is SpecialFilter =>
  isSpecialFilter(value) && (!mw.customer.isAnonymous || AnonymousSpecialFilters.includes(value));
