/** The length and letters of real titles, for either reading direction. */
export const samples = {
  ltr: {
    title: 'The Lighthouse Keeper',
    metadata: '2024 • Drama • 1 h 52 min',
    synopsis:
      'On an island without a harbour, a retired captain keeps the light burning for a ship that was due thirty years ago. One night it answers.',
    play: 'Play',
    trailer: 'Trailer',
    watchList: 'Watch list',
    row: 'Continue watching',
    series: 'Harbour Lights',
    genres: ['Drama', 'Documentary', 'Crime'],
    teams: ['Harbour City', 'Northgate United'],
    competition: 'Meridian League',
    stadium: 'Harbour Stadium',
    tiles: [
      {title: 'Evening News'},
      {title: 'Northern Coast'},
      {title: 'The Last Orchard'},
      {title: 'Cup Final: Highlights'},
      {title: 'Small Hours'},
      {title: 'Rush Hour Kitchen'},
    ],
  },
  rtl: {
    title: 'שומר המגדלור',
    metadata: '2024 • דרמה • שעה ו-52 דקות',
    synopsis:
      'באי ללא נמל, קפטן בדימוס שומר על האור דולק עבור ספינה שהייתה אמורה להגיע לפני שלושים שנה. לילה אחד היא עונה.',
    play: 'נגן',
    trailer: 'קדימון',
    watchList: 'רשימת צפייה',
    row: 'המשך צפייה',
    series: 'אורות הנמל',
    genres: ['דרמה', 'תיעודי', 'פשע'],
    teams: ['הפועל הנמל', 'מכבי הצפון'],
    competition: 'ליגת המרידיאן',
    stadium: 'אצטדיון הנמל',
    tiles: [
      {title: 'חדשות הערב'},
      {title: 'החוף הצפוני'},
      {title: 'הפרדס האחרון'},
      {title: 'גמר הגביע: תקציר'},
      {title: 'השעות הקטנות'},
      {title: 'מטבח בלחץ'},
    ],
  },
};

/**
 * Taken from the left-to-right texts, so a field added there is also demanded of the right-to-left
 * ones wherever they are passed as Samples. The lists are plain arrays, and their lengths are not
 * checked: the sample media expect three genres, two teams and six tiles, and read them by
 * position. The page opener waits for each language's title with its own copy of the words, so a
 * changed title must be changed there too.
 */
export type Samples = (typeof samples)['ltr'];
