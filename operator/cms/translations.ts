/** Texts that belong to the operator's own forms, by language. */
export const translations: Record<string, Record<string, string>> = {
  en: {
    'registration.fields.email': 'E-mail address',
    'registration.fields.password': 'Password',
    'registration.fields.firstName': 'First name',
    'registration.fields.surname': 'Surname',
    'registration.fields.addressLine1': 'Street and number',
    'registration.fields.postalCode': 'Postal code',
    'registration.fields.city': 'City',
    'registration.fields.countryCode': 'Country',
    'registration.fields.pin': 'PIN',
  },
  de: {
    'registration.fields.email': 'E-Mail-Adresse',
    'registration.fields.password': 'Passwort',
    'registration.fields.firstName': 'Vorname',
    'registration.fields.surname': 'Nachname',
    'registration.fields.addressLine1': 'Straße und Hausnummer',
    'registration.fields.postalCode': 'Postleitzahl',
    'registration.fields.city': 'Ort',
    'registration.fields.countryCode': 'Land',
    'registration.fields.pin': 'PIN',
  },
};
