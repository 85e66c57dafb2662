/**
 * Builds a flat table of Russian plural texts, in which one entry per base key becomes two
 * suffixed keys. The source table pairs each base key with a tuple whose order matters: the few
 * form comes first, then the many form, and as both are plain strings the compiler would not
 * notice a swap. Texts whose wording does not depend on the number go through a helper that fills
 * both slots; its "as const" keeps the result a two-element tuple, where a plain string[] would
 * not fit the table's type.
 */
const sameForAll = (text: string) => [text, text] as const;

/** From two to four, and from five on. The client's table knows neither, and would show English. */
const forms: Record<string, readonly [few: string, many: string]> = {
  'calendar.units.Days': ['{{count}} дня', '{{count}} дней'],
  'calendar.units.Months': ['{{count}} месяца', '{{count}} месяцев'],
  'calendar.units.Weeks': ['{{count}} недели', '{{count}} недель'],
  'calendar.units.Years': ['{{count}} года', '{{count}} лет'],
  'common.episodesAmount': ['{{count}} серии', '{{count}} серий'],
  'common.seasonsAmount': ['{{count}} сезона', '{{count}} сезонов'],
  'mediaDetails.rental.day': ['{{count}} дня', '{{count}} дней'],
  'mediaDetails.rental.hour': ['{{count}} часа', '{{count}} часов'],
  'payments.dialog.day': ['{{count}} дня', '{{count}} дней'],
  'payments.dialog.rentalExpiresDays': [
    'Срок аренды истекает через {{count}} дня',
    'Срок аренды истекает через {{count}} дней',
  ],
  'payments.dialog.rentalExpiresHours': [
    'Срок аренды истекает через {{count}} часа',
    'Срок аренды истекает через {{count}} часов',
  ],
  'payments.dialog.rentalExpiresMinutes': [
    'Срок аренды истекает через {{count}} минуты',
    'Срок аренды истекает через {{count}} минут',
  ],
  'payments.dialog.subscriptionExpiresDays': ['на {{count}} дня', 'на {{count}} дней'],
  'payments.dialog.subscriptionExpiresMonths': ['на {{count}} месяца', 'на {{count}} месяцев'],
  'payments.dialog.subscriptionExpiresWeeks': ['на {{count}} недели', 'на {{count}} недель'],
  'payments.dialog.subscriptionExpiresYears': ['на {{count}} года', 'на {{count}} лет'],
  'recordings.deleteConfirmationInfo': sameForAll(
    'Вы действительно хотите удалить выбранные записи? Если вы выбрали папки сериалов, будут удалены все запланированные записи этих сериалов и все записи в этих папках.',
  ),
  'recordings.deleteConfirmationTitle': sameForAll('Удалить записи'),
  'time.minute': ['минуты', 'минут'],
  'time.second': ['секунды', 'секунд'],
  'watchList.deleteConfirmationInfo': sameForAll(
    'Вы действительно хотите удалить выбранное из Моего списка?',
  ),
  'watchList.deleteConfirmationTitle': sameForAll('Удалить'),
};

/**
 * The tuple position decides the suffix: 'common.seasonsAmount' yields 'common.seasonsAmount_few'
 * and 'common.seasonsAmount_many'. flatMap removes just one level of nesting, so
 * Object.fromEntries still receives [key, text] pairs.
 */
export const russianPlurals: Record<string, string> = Object.fromEntries(
  Object.entries(forms).flatMap(([key, [few, many]]) => [
    [`${key}_few`, few],
    [`${key}_many`, many],
  ]),
);
