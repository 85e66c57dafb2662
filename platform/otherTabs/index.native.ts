import type {OtherTabs} from './OtherTabs';

export type {OtherTabs};

/** An application has no tabs. */
export const otherTabs: OtherTabs = {tell: () => {}, listen: () => () => {}};
