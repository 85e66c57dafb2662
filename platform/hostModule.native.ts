import {NativeModules} from 'react-native';

/** The native module of that name, when the host carries it. */
export const hostModule = <Module extends object>(name: string): Module | undefined =>
  (NativeModules as Record<string, Module | undefined>)[name] ?? undefined;
