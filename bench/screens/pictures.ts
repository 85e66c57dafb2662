// npm run pictures [-- DEVICE…]: photographs the screens in English and Hebrew into dist/pictures.
import {devices, type Device} from '@/journeys/support/devices';
import type {Stage} from '@/journeys/support/Stage';

const links = {
  home: '/home',
  live: '/zapper',
  guide: '/epg',
  films: '/vod',
  film: '/asset?id=movie-002',
  series: '/home/mediaDetail?mediaId=series-02&mediaType=Series',
  search: '/search',
  watchList: '/watchlist',
  continueWatching: '/home/continueWatching',
  library: '/pvr',
  settings: '/settings',
};

const subScreens = [
  'Name',
  'Language',
  'TimeAndDate',
  'PersonalData',
  'Customer',
  'Orders',
  'Subscriptions',
  'RegisteredDevices',
  'AppVersion',
  'Help',
  'Feedback',
  'ConsentsMandatory',
  'ConsentsOptional',
];

const settlingTime = 1500;

async function photograph(stage: Stage, device: Device): Promise<void> {
  const visit = await stage.open({device});
  const take = async (name: string) => {
    await visit.page.waitForTimeout(settlingTime);
    await visit.page.screenshot({path: `dist/pictures/${device}/${name}.png`});
  };
  const subScreenLink = device === 'phone' || device === 'tablet' ? '/settings/' : '/settings?subRoute=';
  const places = [
    ...Object.entries(links),
    ...subScreens.map(name => [`settings${name}`, `${subScreenLink}settings${name}`] as const),
  ];

  await visit.openSignInForm();
  await take('en-signIn');
  await visit.signInAsAnna();
  for (const language of ['en', 'he']) {
    if (language !== 'en') {
      await visit.page.evaluate(code => void mw.customer.currentProfile?.setUILanguage(code), language);
      await visit.page.waitForTimeout(settlingTime * 3);
      await visit.reach('ready');
    }
    for (const [name, link] of places) {
      await visit.goTo(link);
      await take(`${language}-${name}`);
    }
  }
  for (const error of visit.uncaught) console.error(`${device}: ${error}`);
}

export default async function takePictures(stage: Stage, chosen: string[]): Promise<void> {
  const isDevice = (name: string): name is Device => name in devices;
  for (const device of (chosen.length > 0 ? chosen : Object.keys(devices)).filter(isDevice))
    await photograph(stage, device);
}
