// What `npm run pictures` photographs, and how each screen is reached.
import german from '@/i18n/de.json';
import english from '@/i18n/en.json';
import hebrew from '@/i18n/he.json';
import type {Device} from '@/journeys/support/devices';
import type {Preparation} from '@/journeys/support/Stage';
import type {Visit} from '@/journeys/support/Visit';
import {PVRRecordingScope, RecordingType} from '@/foundation/domain/recordings';

/** A link to follow, or what to do from where the picture before was taken. */
export type Way = string | ((visit: Visit) => Promise<unknown>);

export interface Scene {
  preparation?: Preparation;
  onBigScreensOnly?: boolean;
  /** Without it nobody is signed in. */
  signIn?: (visit: Visit) => Promise<unknown>;
  pictures: Record<string, Way>;
}

export const hasTouch = ({device}: {device: Device}) => device === 'phone' || device === 'tablet';
const stay = async () => {};
const use = (testID: string) => (visit: Visit) =>
  visit.activate(visit.page.getByTestId(testID).filter({visible: true}).first());
const useText =
  (...texts: string[]) =>
  (visit: Visit) =>
    visit.activate(
      visit.page
        .getByText(new RegExp(`^(${texts.join('|')})$`, 'i'))
        .filter({visible: true})
        .first(),
    );
const inTurn =
  (...ways: Way[]) =>
  async (visit: Visit) => {
    for (const way of ways) await (typeof way === 'string' ? visit.goTo(way) : way(visit));
  };
const setting = (route: string) => (visit: Visit) =>
  visit.goTo(`${hasTouch(visit) ? '/settings/' : '/settings?subRoute='}${route}`);
const settings = (...names: string[]) =>
  Object.fromEntries(names.map(name => [`settings${name}`, setting(`settings${name}`)]));
/** No link leads to what a PIN protects; the icons name the entries in every language. */
const settingsEntry = (icon: string, isOfAccount = false) =>
  inTurn('/settings', async visit => {
    if (isOfAccount && hasTouch(visit)) await use('icon_icon_customer')(visit);
    await use(`icon_${icon}`)(visit);
    await visit.page.waitForTimeout(1500);
    if (await visit.at('modal_pinpad').isVisible()) await visit.enterPin('1234');
  });

const signInForm = inTurn(
  visit => visit.enter(),
  visit => visit.openSignInForm(),
);
const asAnna = (visit: Visit) => visit.signInAsAnna();
const as = (name: string, password: string, screen: string) => async (visit: Visit) => {
  await visit.signIn(`${name}@kavrin.example`, password);
  await visit.shown(screen).waitFor();
};

const getForwardKey = async ({page}: Visit) =>
  (await page.evaluate(() => document.dir)) === 'rtl' ? 'ArrowLeft' : 'ArrowRight';

const showAllTexts = [english, hebrew, german].map(({common}) => common.showAll);
const showAll = (page: string, rowsDown: number) =>
  inTurn(`/home/vodCategory?menuSlug=${page}`, async visit => {
    await visit.page.waitForTimeout(2000);
    if (visit.device !== 'television') return useText(...showAllTexts)(visit);
    // A remote control finds it above the row, from the second tile on.
    const forward = await getForwardKey(visit);
    for (const key of [...Array.from({length: rowsDown}, () => 'ArrowDown'), forward, 'ArrowUp', 'Enter']) {
      await visit.press(key);
      await visit.page.waitForTimeout(500);
    }
  });

const record = (visit: Visit) =>
  visit.page.evaluate(
    async ({Single, Series, scope}) => {
      const channels = (await mw.catalog.getChannels()).filter(({name}) => name === 'Series One');
      const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000);
      const guide = await mw.catalog.getEPG({channels, startTime: inHours(-6), endTime: inHours(6)});
      const events = [...guide.values()].flat();
      for (const event of events.filter(({isPast}) => isPast).slice(0, 4))
        await mw.pvr.scheduleRecording({type: Single, event});
      const event = events.findLast(({isSeriesNPVRAllowed}) => isSeriesNPVRAllowed);
      await mw.pvr.scheduleRecording({type: Series, event, scope, boundChannelId: event?.channelId});
    },
    {...RecordingType, scope: PVRRecordingScope.OnlyNext},
  );

const openFolder = async (visit: Visit) => {
  const library = visit.shown('screen_library');
  await visit.activate(library.getByTestId(/^(list_item|tab)_/).nth(1));
  await visit.page.waitForTimeout(1500);
  const folder = hasTouch(visit) ? library.getByText(/season|עונות|Staffel/) : library.getByTestId(/^tile_/);
  if (visit.device !== 'television') return visit.activate(folder.first());
  await folder.first().waitFor();
  await visit.press(await getForwardKey(visit));
  await visit.page.waitForTimeout(500);
  return visit.press('Enter');
};

const asMarek = {
  preparation: {
    brand: 'demonstration',
    settings: {backOfficeSelection: true},
    configuration: {Advertising: {EnabledIFA: true, EnabledSyntheticIFA: true}},
  },
  signIn: (visit: Visit) => visit.signInAsAnna('Marek', '1234'),
} satisfies Partial<Scene>;

export const scenes: Scene[] = [
  {
    preparation: {configuration: {UI: {UXMWelcomePageSlug: 'welcome-page'}}},
    pictures: {welcome: visit => visit.shown('screen_welcome').waitFor()},
  },
  {
    pictures: {
      signIn: visit => visit.openSignInForm(),
      forgotCredentials: use('button_forgot_credentials'),
      registration: inTurn(signInForm, use('button_register')),
      passwordReset: visit => visit.enter('/password-reset?token=spent'),
      emailChange: visit => visit.enter('/email-change?token=spent'),
      profiles: inTurn(
        signInForm,
        visit => visit.signIn('anna@kavrin.example', 'sunflower'),
        visit => visit.at('modal_profile_select').waitFor(),
      ),
    },
  },
  {
    preparation: {
      brand: 'demonstration',
      settings: {backOffice: 'query'},
      configuration: {UI: {MainMenuSlug: 'full-menu'}},
    },
    signIn: asAnna,
    pictures: {shop: '/products'},
  },
  {
    signIn: asAnna,
    pictures: {
      home: '/home',
      live: '/zapper',
      guide: '/epg',
      films: '/vod',
      category: '/home/vodCategory?menuSlug=films-horror',
      categories: '/home/vodCategory?menuSlug=categories-page',
      sport: '/home/vodCategory?menuSlug=sports-page',
      sportGrid: showAll('sports-page', 2),
      mediaGrid: showAll('films-page', 2),
      film: '/asset?id=movie-002',
      series: '/asset?id=series-02&type=Series',
      channel: '/home/channelDetail?mediaId=station-0001',
      player: '/home/mediaPlayer?id=movie-002&sourceType=Title&position=600',
      reel: '/reel',
      search: inTurn('/search', async visit => {
        if (visit.device === 'television') await use('input_search')(visit);
        await visit.shown('input_search').locator('input').fill('night');
        await visit.press('Enter');
      }),
      searchResults: '/search/searchResultFull?searchSource=vod&searchPhrase=night',
      watchList: '/watchlist',
      continueWatching: '/home/continueWatching',
      settings: '/settings',
      ...settings(
        'Name',
        'Language',
        'TimeAndDate',
        'PersonalData',
        'Customer',
        'Subscriptions',
        'AppVersion',
      ),
      ...settings('Help', 'Feedback', 'ConsentsMandatory', 'ConsentsOptional'),
      settingsPaymentMethods: setting('paymentMethods'),
      settingsRegisteredDevices: settingsEntry('icon_device', true),
      settingsParentalControl: settingsEntry('icon_settings_parental_control'),
      settingsPin: settingsEntry('icon_pin'),
      createProfile: '/settings/createProfileWizard',
    },
  },
  {
    preparation: {settings: {backOffice: 'query'}, configuration: {UI: {EnabledNewMediaDetails: false}}},
    signIn: inTurn(asAnna, record),
    pictures: {library: '/pvr', folder: openFolder, classicDetails: '/asset?id=movie-002'},
  },
  {
    preparation: {brand: 'demonstration'},
    signIn: as('ivo', 'marble', 'screen_home'),
    pictures: {
      orders: setting('settingsOrders'),
      order: visit => {
        const row = visit.shown('table_row_899');
        return visit.activate(hasTouch(visit) ? row : row.getByTestId(/^button_/));
      },
      purchase: inTurn('/asset?id=movie-101', useText(english.common.rent, hebrew.common.rent, 'Leihen')),
    },
  },
  {...asMarek, pictures: settings('BackOffice', 'DeleteProfile')},
  {...asMarek, onBigScreensOnly: true, pictures: settings('Ads')},
  {
    preparation: {configuration: {UI: {BlockedMobileWebApp: true}}},
    pictures: {storeBanner: visit => visit.signIn('anna@kavrin.example', 'sunflower')},
  },
  {signIn: as('ben', 'paperboat', 'screen_check_subscription'), pictures: {choosePlan: stay}},
  {signIn: as('clara', 'lighthouse', 'screen_check_subscription'), pictures: {unpaidPlan: stay}},
];
