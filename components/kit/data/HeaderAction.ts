import {useMemo} from 'react';

/** Stands beside the title of a row. */
export interface HeaderAction {
  /** Two actions of one name are one. */
  name: string;
  label: string;
  onPress?: (() => void) | undefined;
}

const noActions: readonly HeaderAction[] = [];

/** The given actions, then the one that the data brings; of one name the first stays. */
export const useHeaderActions = (staticHeaderActions = noActions, action?: HeaderAction) =>
  useMemo(() => {
    const all = action ? [...staticHeaderActions, action] : staticHeaderActions;
    return all.filter(({name}, index) => all.findIndex(other => other.name === name) === index);
  }, [staticHeaderActions, action]);
