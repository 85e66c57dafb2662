/** Of the texts that this application knows; the operator keeps translations for each version. */
export const translationsVersion = '1';
