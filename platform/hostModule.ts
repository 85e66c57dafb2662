/** The native module of that name; a browser has none. */
export const hostModule = <Module extends object>(_name: string): Module | undefined => undefined;
