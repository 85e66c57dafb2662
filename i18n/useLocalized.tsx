import {useMemo, useSyncExternalStore, type ComponentType} from 'react';
import {caseFunction, type CaseOperation} from './caseRules';
import {i18n} from './engine';

export type Localized = Record<CaseOperation, (text: string) => string>;

const subscribe = (redraw: () => void) => {
  i18n.on('languageChanged', redraw);
  return () => i18n.off('languageChanged', redraw);
};

/** Changes the case of texts that come from no lookup; the same record until the language changes. */
export function useLocalized(): Localized {
  const language = useSyncExternalStore(subscribe, () => i18n.language);
  return useMemo(
    () => ({
      toUpperCase: caseFunction('toUpperCase', language),
      capitalize: caseFunction('capitalize', language),
      toLowerCase: caseFunction('toLowerCase', language),
    }),
    [language],
  );
}

/** Gives a component the functions of `useLocalized` as inputs. */
export function withLocalized<Props extends object>(Component: ComponentType<Props & Localized>) {
  // The wrapper hands on every input of its own, the reference among them.
  function WithLocalized(props: Props) {
    return <Component {...props} {...useLocalized()} />;
  }
  WithLocalized.displayName = `localizedTextTransform(${Component.displayName ?? Component.name})`;
  return WithLocalized;
}
