import {inTime} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {Reattempts} from '@/foundation/http/Reattempts';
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

const reattempts = new Reattempts();

/** Besides English at most one language is resident: the one loaded last. */
let latest: Load | undefined;

/** Never fails: what could not be loaded shows in English, and is asked for again. */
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
  } else {
    reattempts.end();
    if (latest && latest.code !== fallbackLanguage) {
      Log.info(TAG, `Removing language translation "${latest.code}"`);
      i18n.removeResourceBundle(latest.code, Namespaces.Translation);
      i18n.removeResourceBundle(latest.code, Namespaces.Branded);
    }
  }
  Log.info(TAG, `Loading language translation "${code}"`);
  latest = {code, isRetry: latest?.code === code && latest.failed === true};
  latest.done = fill(latest, options);
  return latest.done;
}

async function fill(load: Load, options: LoadTranslationOptions) {
  const {code} = load;
  const [table, operatorTexts] = await Promise.allSettled([
    lazyTranslationLoaders[code](),
    options.onlyLocalResources ? undefined : readOperatorTexts(load),
  ]);
  if (load !== latest) return;
  const isComplete = operatorTexts.status === 'fulfilled';
  // What is there may hold the operator's texts of an earlier answer.
  if (table.status === 'fulfilled' && (isComplete || !i18n.hasResourceBundle(code, Namespaces.Translation))) {
    addTexts(code, table.value, isComplete ? operatorTexts.value?.[code] : undefined);
    // The screens show this language already, with texts missing so far.
    if (load.isRetry) i18n.emit('languageChanged', i18n.language);
  }
  const failed = [table, operatorTexts].find(({status}) => status === 'rejected');
  if (!failed) return reattempts.end();
  load.failed = true;
  Log.error(TAG, `Texts of "${code}" are missing`, failed);
  reattempts.schedule(() => void loadTranslation(code, {...options, force: true}));
}

/** Somebody waits for the first try. */
const readOperatorTexts = async ({isRetry}: Load) =>
  isRetry ? mw.cms.getTranslations() : inTime('CMS', mw.cms.getTranslations());

function addTexts(code: string, table: TranslationTable, operatorTexts?: TranslationTable) {
  // The operator's texts are written into the table in use: for them the engine needs a copy of the one that was read.
  const options = {skipCopy: !operatorTexts};
  i18n.addResourceBundle(code, Namespaces.Translation, table, false, false, options);
  if (operatorTexts) i18n.addResourceBundle(code, Namespaces.Translation, operatorTexts, true, true);
  i18n.addResourceBundle(code, Namespaces.Branded, brandedLocales[code] ?? {});
}
