import {createContext} from 'react';

/** The id of the nearest focus parent; what draws its content elsewhere carries it along. */
export const FocusParentContext = createContext<string | undefined>(undefined);

export const highestFocusPriority = Infinity;
