import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {brandedLocales} from '@/packages/brand/current/texts';
import {fallbackLanguage, i18n, Namespaces} from './engine';
import {isAvailableLanguage, lazyTranslationLoaders, type AvailableLanguage} from './tables';
import type {TranslationTable} from './TranslationTable';

export type LoadTranslationOptions = {
  /** Load the language again although it is there: its operator's texts may have changed. */
  force?: boolean;
  /** Do not ask for the operator's texts. */
  onlyLocalResources?: boolean;
};

const TAG = 'loadTranslation';

type Load = {code: AvailableLanguage; isRetry: boolean; done?: Promise<void>; failed?: boolean};

/** Besides English at most one language is resident: the one loaded last. */
let latest: Load | undefined;

/** Never fails: what could not be loaded shows in English, and is tried again when next asked for. */
export async function loadTranslation(code: string, options: LoadTranslationOptions = {}): Promise<void> {
  if (!isAvailableLanguage(code)) {
    Log.error(TAG, `Unknown language "${code}"`);
    return;
  }
  if (latest?.code === code) {
    if (!options.force && !latest.failed) {
      Log.debug(TAG, `Translations "${code}" already loaded`);
      return latest.done;
    }
    if (options.force) Log.debug(TAG, `Force reloading current language "${code}"`);
  } else if (latest && latest.code !== fallbackLanguage) {
    Log.info(TAG, `Removing language translation "${latest.code}"`);
    i18n.removeResourceBundle(latest.code, Namespaces.Translation);
    i18n.removeResourceBundle(latest.code, Namespaces.Branded);
  }
  Log.info(TAG, `Loading language translation "${code}"`);
  latest = {code, isRetry: latest?.code === code && latest.failed === true};
  latest.done = fill(latest, options);
  return latest.done;
}

async function fill(load: Load, {onlyLocalResources}: LoadTranslationOptions) {
  try {
    const [table, operatorTexts] = await Promise.all([
      lazyTranslationLoaders[load.code](),
      onlyLocalResources ? undefined : mw.cms.getTranslations(),
    ]);
    if (load !== latest) return;
    addTexts(load.code, table, operatorTexts?.[load.code]);
    // The screens show this language already, in English so far.
    if (load.isRetry) i18n.emit('languageChanged', i18n.language);
  } catch (error) {
    load.failed = true;
    Log.error(TAG, 'something went wrong when adding translations from UXM: ', error);
  }
}

function addTexts(code: string, table: TranslationTable, operatorTexts?: TranslationTable) {
  // The operator's texts are written into the table in use: for them the engine needs a copy of the one that was read.
  const options = {skipCopy: !operatorTexts};
  i18n.addResourceBundle(code, Namespaces.Translation, table, false, false, options);
  if (operatorTexts) i18n.addResourceBundle(code, Namespaces.Translation, operatorTexts, true, true);
  i18n.addResourceBundle(code, Namespaces.Branded, brandedLocales[code] ?? {});
}
