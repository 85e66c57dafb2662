import {createContext, useContext} from 'react';

/** The address of the operator's logo, from the home item of the main menu; empty without one. */
export const LogoContext = createContext('');

export const useLogo = (): string => useContext(LogoContext);
