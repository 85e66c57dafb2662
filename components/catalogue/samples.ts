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
    tiles: [
      {title: 'Evening News', metadata: 'Channel 1 • 20:00'},
      {title: 'Northern Coast', metadata: 'Documentary • 48 min'},
      {title: 'The Last Orchard', metadata: 'Season 2 • Episode 4'},
      {title: 'Cup Final: Highlights', metadata: 'Football • 25 min'},
      {title: 'Small Hours', metadata: 'Crime • 1 h 37 min'},
      {title: 'Rush Hour Kitchen', metadata: 'Cooking • 30 min'},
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
    live: 'שידור חי',
    tiles: [
      {title: 'חדשות הערב', metadata: 'ערוץ 1 • 20:00'},
      {title: 'החוף הצפוני', metadata: 'תיעודי • 48 דקות'},
      {title: 'הפרדס האחרון', metadata: 'עונה 2 • פרק 4'},
      {title: 'גמר הגביע: תקציר', metadata: 'כדורגל • 25 דקות'},
      {title: 'השעות הקטנות', metadata: 'פשע • שעה ו-37 דקות'},
      {title: 'מטבח בלחץ', metadata: 'בישול • 30 דקות'},
    ],
  },
};

export type Samples = (typeof samples)['ltr'];
