import {doNothing} from '@/foundation/core/functions';

export type ReloadOptions = {
  /** Whether a profile was in use: it is taken again after the restart. */
  profileSelected: boolean;
  /** Completes when the screens are gone. */
  unmountApp: () => Promise<void>;
};

/** What a change of language needs of the layers above this one: they put it in with `provideUpperLayers`. */
export const upperLayers: {
  setFontFamily: (language: string) => unknown;
  reload: (options: ReloadOptions) => unknown;
} = {setFontFamily: doNothing, reload: doNothing};

export const provideUpperLayers = (provided: Partial<typeof upperLayers>): void => {
  Object.assign(upperLayers, provided);
};
