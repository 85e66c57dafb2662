/*
 * Builds, once at module load, a flat table from text key to wording for each language. The label
 * rows decide which languages exist: each row is paired with the form's field names by position,
 * then that language's supplements are spread over the result, so they win on a shared key. A
 * language without supplements keeps just its labels, while supplements for a language without a
 * label row would never reach the export.
 */
import {german} from './texts/de.ts';
import {germanCommerce} from './texts/germanCommerce.ts';
import {hebrew} from './texts/he.ts';
import {germanPlayer} from './texts/germanPlayer.ts';
import {germanRest} from './texts/germanRest.ts';
import {hebrewDuals} from './texts/hebrewDuals.ts';
import {hebrewPlayer} from './texts/hebrewPlayer.ts';
import {hebrewRest} from './texts/hebrewRest.ts';
import {hebrewCommerce} from './texts/hebrewCommerce.ts';
import {russianPlurals} from './texts/russianPlurals.ts';

/**
 * Position alone links these names to the labels, so adding or moving one means changing every row
 * alike: password is second here and pairs with Passwort in German.
 */
const fields = 'email|password|firstName|surname|addressLine1|postalCode|city|countryCode|pin';

/** The labels of the registration form, in the order of its fields. */
const labels = {
  en: 'E-mail address|Password|First name|Surname|Street and number|Postal code|City|Country|PIN',
  de: 'E-Mail-Adresse|Passwort|Vorname|Nachname|Straße und Hausnummer|Postleitzahl|Ort|Land|PIN',
  es: 'Correo electrónico|Contraseña|Nombre|Apellidos|Calle y número|Código postal|Ciudad|País|PIN',
  fr: 'Adresse e-mail|Mot de passe|Prénom|Nom|Rue et numéro|Code postal|Ville|Pays|Code PIN',
  it: 'Indirizzo e-mail|Password|Nome|Cognome|Via e numero|CAP|Città|Paese|PIN',
  nl: 'E-mailadres|Wachtwoord|Voornaam|Achternaam|Straat en huisnummer|Postcode|Plaats|Land|Pincode',
  pt: 'Endereço de e-mail|Senha|Nome|Sobrenome|Rua e número|Código postal|Cidade|País|PIN',
  el: 'Διεύθυνση e-mail|Κωδικός πρόσβασης|Όνομα|Επώνυμο|Οδός και αριθμός|Ταχυδρομικός κώδικας|Πόλη|Χώρα|PIN',
  he: 'כתובת דוא"ל|סיסמה|שם פרטי|שם משפחה|רחוב ומספר|מיקוד|עיר|מדינה|קוד סודי',
  ru: 'Электронная почта|Пароль|Имя|Фамилия|Улица и дом|Почтовый индекс|Город|Страна|PIN-код',
};

const toTable = (row: string): Record<string, string> => {
  const texts = row.split('|');
  // A row with eight parts would label the last field with its bare name, pin; surplus parts are
  // dropped, and an empty part stays empty because ?? replaces only null or undefined.
  return Object.fromEntries(
    fields.split('|').map((field, index) => [`registration.fields.${field}`, texts[index] ?? field]),
  );
};

/**
 * Within a spread the later table wins on a duplicate key, so german and hebrew, placed last,
 * override the tables before them.
 */
const supplements: Record<string, Record<string, string>> = {
  en: {
    'cms.pvr': 'Library',
    'common.masterProfileSuffix': '',
    'payments.orderDetails.payDescription': 'Not paid yet',
    'search.movies': 'Films',
    'subscription.payForBilling.title':
      'Make a payment with {{paymentMethodTypeDescription}} to enjoy the full content of Kavrin TV',
    'mediaDetails.shareMessage': 'Have you seen {{assetTitle}} on Kavrin TV?',
    'reels.shareMessage': 'Watch {{reelTitle}} on Kavrin TV!',
  },
  de: {...germanRest, ...germanCommerce, ...germanPlayer, ...german},
  he: {...hebrewRest, ...hebrewCommerce, ...hebrewPlayer, ...hebrewDuals, ...hebrew},
  ru: russianPlurals,
};

/** The operator's own texts, by language. */
export const translations: Record<string, Record<string, string>> = Object.fromEntries(
  Object.entries(labels).map(([language, row]) => [language, {...toTable(row), ...supplements[language]}]),
);
