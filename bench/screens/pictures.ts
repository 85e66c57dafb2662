// npm run pictures [-- FORMAT… LANGUAGE… PICTURE…]: photographs the screens into dist/pictures.
import type {BrowserContextOptions, Request} from 'playwright';
import {AppState} from '@/components/app/AppState';
import {CustomerEvent} from '@/foundation/domain/CustomerEvent';
import type {Device} from '@/journeys/support/devices';
import type {Stage} from '@/journeys/support/Stage';
import type {Visit} from '@/journeys/support/Visit';
import {hasTouch, scenes, type Scene} from './scenes';

interface Format {
  device: Device;
  languages: string[];
  browser?: BrowserContextOptions;
  /** What the system covers of each side. */
  insets?: Record<'top' | 'left' | 'right' | 'bottom', number>;
}

const languages = ['en', 'de', 'he'];
/**
 * The keys are the names that can be given to the command, and also the directories the pictures
 * go into.
 */
const formats: Record<string, Format> = {
  // Where room is scarce, German: its long words are the first to be cut.
  smallPhone: {device: 'phone', languages: ['de'], browser: {viewport: {width: 360, height: 640}}},
  lowDesktop: {device: 'desktop', languages: ['de'], browser: {viewport: {width: 1366, height: 625}}},
  // Between a browser's bars, and on a screen that is wider than others.
  lowPhone: {device: 'phone', languages: ['de'], browser: {viewport: {width: 390, height: 664}}},
  sidewaysPhone: {
    device: 'phone',
    languages: ['de'],
    browser: {viewport: {width: 844, height: 390}},
    insets: {top: 0, left: 47, right: 47, bottom: 21},
  },
  lowTablet: {device: 'tablet', languages: ['de'], browser: {viewport: {width: 1180, height: 746}}},
  wideDesktop: {device: 'desktop', languages: ['de'], browser: {viewport: {width: 2560, height: 937}}},
  smallTelevision: {device: 'television', languages: ['de'], browser: {viewport: {width: 1280, height: 720}}},
  desktop: {device: 'desktop', languages},
  television: {device: 'television', languages},
  tablet: {device: 'tablet', languages},
  phone: {device: 'phone', languages},
};
const settlingTime = 2000;
/** Nearly all of the time goes by in waiting for pictures to come to rest. */
const visitsAtOnce = 3;

/** Until nothing but video has come for a while; a busy machine needs longer. */
async function waitForAnswers({page}: Visit): Promise<void> {
  let latest = Date.now();
  const note = (request: Request) => {
    if (!request.url().includes('/streams/')) latest = Date.now();
  };
  page.on('request', note).on('requestfinished', note);
  // An upper bound of 5 × 2000 ms. If the last request comes after 0.5 s, the wait ends at about
  // 2.5 s; if requests never cease, it ends at 10 s.
  const patience = Date.now() + 5 * settlingTime;
  while (Date.now() < Math.min(latest + settlingTime, patience)) await page.waitForTimeout(100);
  // The function runs again for each picture on the same page, so listeners left behind would pile
  // up.
  page.off('request', note).off('requestfinished', note);
}

/**
 * Takes the place first and returns a handler for catch and forEach. A failure sets the exit code
 * and prints at most three lines of the error, but the other pictures are still taken.
 */
const report = (place: string) => (error: unknown) => {
  process.exitCode = 1;
  console.error(`${place}: ${String(error).split('\n', 3).join(' ')}`);
};

async function coverSides({page}: Visit, insets: Format['insets']): Promise<void> {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setSafeAreaInsetsOverride', {insets: {...insets}});
}

async function photograph(stage: Stage, format: string, language: string, scene: Scene): Promise<void> {
  const {preparation, signIn, pictures} = scene;
  // The spread is shallow: the language replaces any ProfileSettings of the scene as a whole.
  const configuration = {...preparation?.configuration, ProfileSettings: {DefaultUILanguage: language}};
  const {insets, ...place} = formats[format] ?? {};
  const before = (visit: Visit) => coverSides(visit, insets);
  // Later entries win, so the format overrides what the scene prepares, and the configuration with
  // the language overrides both.
  const visit = await stage.open({...preparation, ...place, ...(insets && {before}), configuration});
  await signIn?.(visit);
  // A scene without sign-in has the language from the configuration alone. After a sign-in the
  // profile's own language is changed too.
  if (signIn && language !== 'en') {
    await visit.page.evaluate(
      async ({to, isChanged}) => {
        const profile = mw.customer.currentProfile;
        // Without this, a profile that already has the language might bring no event, and the wait
        // below would not end.
        if (!profile || mw.configuration.uiLanguage === to) return;
        // Listens before the change is asked for, as the event could otherwise pass unheard.
        const change = new Promise(resolve => mw.customer.on(isChanged, resolve));
        await profile.setUILanguage(to);
        await change;
      },
      {to: language, isChanged: CustomerEvent.UILanguageChanged} as const,
    );
    // A link that is followed while the menu changes its language would be lost.
    await visit.page.waitForTimeout(settlingTime);
    await visit.at(`app_${AppState.LoadingUILanguageChange}`).waitFor({state: 'detached'});
    await waitForAnswers(visit);
  }
  for (const [name, way] of Object.entries(pictures)) {
    const place = `${format} ${language} ${name}`;
    // A way is either an address or a function that works the page. If it fails, that is reported
    // and the screen is photographed as it stands.
    await (typeof way === 'string' ? visit.goTo(way) : way(visit)).catch(report(place));
    await waitForAnswers(visit);
    // One that stays is worth its picture.
    await visit.page
      .getByTestId(/spinner|activity_indicator|screen_loading/)
      .filter({visible: true})
      .first()
      .waitFor({state: 'hidden', timeout: 5000})
      .catch(() => {});
    await visit.page.screenshot({path: `dist/pictures/${format}/${language}-${name}.png`});
    // Empties the list while reading it, so that an error is reported with the picture during
    // which it arose and not again with the next.
    visit.uncaught.splice(0).forEach(report(place));
  }
  await visit.page.context().close();
}

export default async function takePictures(stage: Stage, named: string[]): Promise<void> {
  // Formats, languages and pictures come in one list of names. A kind of which nothing is named is
  // taken whole: "phone de" gives all pictures of the phone in German.
  const choose = (all: string[]) =>
    all.some(one => named.includes(one)) ? all.filter(one => named.includes(one)) : all;
  const chosenPictures = choose(scenes.flatMap(({pictures}) => Object.keys(pictures)));
  // Scenes left without a chosen picture are dropped, which saves opening and signing in for
  // nothing.
  const chosenScenes = scenes
    .map(scene => ({
      ...scene,
      pictures: Object.fromEntries(
        Object.entries(scene.pictures).filter(([name]) => chosenPictures.includes(name)),
      ),
    }))
    .filter(({pictures}) => Object.keys(pictures).length > 0);
  // Ends in a single iterator rather than an array, because the takers below share it: each visit
  // goes to whichever is free. With an array each taker would go through all visits itself.
  const visits = choose(Object.keys(formats))
    .flatMap(format => choose(formats[format]?.languages ?? []).map(language => ({format, language})))
    .flatMap(place => chosenScenes.map(scene => ({...place, scene})))
    .filter(({format, scene}) => !(scene.onBigScreensOnly && formats[format] && hasTouch(formats[format])))
    .values();
  // Errors are caught for each visit, so a failed one does not end its taker. The report names the
  // first picture of the scene, as the failure may have come before any was taken.
  const takeTurns = async () => {
    for (const {format, language, scene} of visits)
      await photograph(stage, format, language, scene).catch(
        report(`${format} ${language} ${Object.keys(scene.pictures)[0]}…`),
      );
  };
  await Promise.all(Array.from({length: visitsAtOnce}, takeTurns));
}
