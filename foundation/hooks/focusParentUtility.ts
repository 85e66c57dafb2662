import {createContext, useContext} from 'react';

type FocusParentUtility = {focus?: () => void};

/** Given by every focus parent to what it holds. */
export const FocusParentUtilityContext = createContext<FocusParentUtility | undefined>(undefined);

export const useFocusParentUtility = (): FocusParentUtility | undefined =>
  useContext(FocusParentUtilityContext);
