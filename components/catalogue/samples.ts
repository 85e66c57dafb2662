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
    live: 'Live',
    tiles: ['Evening News', 'Northern Coast', 'The Last Orchard', 'Cup Final: Highlights', 'Small Hours'],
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
    live: 'שידור חי',
    tiles: ['חדשות הערב', 'החוף הצפוני', 'הפרדס האחרון', 'גמר הגביע: תקציר', 'השעות הקטנות'],
  },
};

export type Samples = (typeof samples)['ltr'];
