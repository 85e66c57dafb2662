/*
 * Moves the application to another language in a fixed order: texts, date locale, engine, saved
 * choice, font, direction and at last the configuration. At start it is entered twice, first with
 * the language saved on the device, later with the one from the page address or the configuration.
 * Switches may overlap, so they share a counter by which an older one notices that it has been
 * overtaken.
 */
import {extendedMoment} from '@/foundation/core/dates';
import {doNothingAsync} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {getHashQueryParams} from '@/foundation/core/urls';
import {isAnyBrowser} from '@/foundation/platform';
import {asyncStorage, AsyncStorageType} from '@/foundation/storage';
import {mw} from '@/mw/mw';
import {directionManager} from './direction';
import {fallbackLanguage, i18n} from './engine';
import {loadTranslation, type LoadTranslationOptions} from './loadTranslation';
import {upperLayers} from './upperLayers';

export type LanguageChange = {to?: string | undefined; from?: string | undefined};

type ChangeLanguageOptions = {
  loadTranslationOpts?: LoadTranslationOptions;
  /**
   * Passed on to the direction manager together with the new direction; a function that does
   * nothing stands in when it is left out.
   */
  unmountApp?: () => Promise<void>;
};

const TAG = 'changeLanguage';
const savedLanguageKey = 'Customer-uiLanguage';
const rtlLanguages = ['he'];

/**
 * The number of the newest switch. An empty request returns before raising it, and so does not
 * stop a switch under way.
 */
let latestSwitch = 0;

/** Switches the whole application; a switch that a later one overtakes changes nothing more. */
export async function changeLanguage(
  {to}: LanguageChange,
  options: ChangeLanguageOptions = {},
): Promise<void> {
  if (!to) {
    Log.warn(TAG, 'changeLanguage no change requested');
    return;
  }
  // Say "de" is switch 1 and waits for its table when "fr" becomes switch 2: once 1 resumes, 1
  // differs from 2 and it stops. The question is asked again after each await, because another
  // switch can begin there.
  const thisSwitch = ++latestSwitch;
  const isOvertaken = () => thisSwitch !== latestSwitch;

  await loadTranslation(to, options.loadTranslationOpts);
  if (isOvertaken()) return;
  // Set before the engine announces the language, so that screens redrawn by that event already
  // find the new date locale.
  setDateLocale(to);
  if (i18n.language !== to) await i18n.changeLanguage(to);
  if (isOvertaken()) return;
  await save(to);
  if (isOvertaken()) return;
  // No await follows, so font, direction and configuration cannot come from two different
  // switches.
  upperLayers.setFontFamily(to);
  directionManager.setRtl(rtlLanguages.includes(to), {
    profileSelected: mw.customer.isProfileSelected(),
    unmountApp: options.unmountApp ?? doNothingAsync,
  });
  mw.configuration.uiLanguage = to;
}

function setDateLocale(language: string) {
  // A locale that is not registered leaves the current one in use: "ar" after "en" keeps English
  // dates.
  if (extendedMoment.locale() === language || !extendedMoment.locales().includes(language)) return;
  const used = extendedMoment.locale([language, fallbackLanguage]);
  if (used !== language) Log.error(TAG, `dayjs failed to use locale: '${language}'. Fallback to '${used}'`);
}

async function save(language: string) {
  try {
    await asyncStorage.setPersistentItem(savedLanguageKey, language);
  } catch (error) {
    Log.error(TAG, 'onLanguageUpdate: failed to save language to async storage:', error);
  }
}

/** The language chosen on this device, or the empty text. */
export async function loadLastLanguage(): Promise<string> {
  // Only null or undefined leads to the migration; its empty text for "nothing found" makes the
  // switch end without a change.
  return (await asyncStorage.getPersistentItem(savedLanguageKey)) ?? migrateLastLanguage();
}

async function migrateLastLanguage() {
  try {
    const moved = await asyncStorage.migrate(savedLanguageKey, {
      from: AsyncStorageType.Secure,
      to: AsyncStorageType.Persistent,
    });
    if (moved?.data) Log.info(TAG, 'Got language from migration', moved.data);
    return moved?.data ?? '';
  } catch (error) {
    Log.error(TAG, 'Last UI language migration failed', error);
    return '';
  }
}

/** Before the middleware has started: the saved language from built-in texts alone. */
export async function initLastLanguage(): Promise<void> {
  await changeLanguage({to: await loadLastLanguage()}, {loadTranslationOpts: {onlyLocalResources: true}});
}

/** Once the middleware has started: what the page address asks for, else what is configured. */
export async function initializeLanguage(options?: ChangeLanguageOptions): Promise<void> {
  await changeLanguage({to: languageOfAddress() ?? mw.configuration.uiLanguage}, options);
}

/**
 * "de" and "pt-BR" pass, "en.translation" and "e" do not. This checks the form alone: "ar" passes
 * too, although it has no table.
 */
const languageCode = /^[a-z]{2,3}(-\w+)*$/i;

function languageOfAddress() {
  const language = isAnyBrowser ? getHashQueryParams()['language'] : undefined;
  return language && languageCode.test(language) ? language : undefined;
}
