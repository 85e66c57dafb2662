export type CaseOperation = 'toUpperCase' | 'toLowerCase' | 'capitalize';
type CaseRules = Record<CaseOperation, (text: string) => string>;

const defaultRules: CaseRules = {
  toUpperCase: text => text.toUpperCase(),
  toLowerCase: text => text.toLowerCase(),
  capitalize: text => {
    const [first = ''] = text;
    return first.toUpperCase() + text.slice(first.length);
  },
};

/** Languages with case rules of their own; what a language lacks follows the default. */
export const i18nUtils: {default: CaseRules} & Partial<Record<string, Partial<CaseRules>>> = {
  default: defaultRules,
  // Greek capitals carry no accents: "Ήχος" becomes "ΗΧΟΣ".
  el: {toUpperCase: text => text.toLocaleUpperCase('el')},
};

export const caseFunction = (operation: CaseOperation, language: string): CaseRules[CaseOperation] =>
  i18nUtils[language]?.[operation] ?? defaultRules[operation];
