// npm run pictures [-- DEVICE… LANGUAGE…]: photographs the screens in English and Hebrew into dist/pictures.
import type {Request} from 'playwright';
import {AppState} from '@/components/app/AppState';
import {devices, type Device} from '@/journeys/support/devices';
import type {Stage} from '@/journeys/support/Stage';
import type {Visit} from '@/journeys/support/Visit';
import {scenes, type Scene} from './scenes';

const languages = ['en', 'he'];
const settlingTime = 2000;

/** Until nothing but video has come for a while; a busy machine needs longer. */
async function waitForAnswers({page}: Visit): Promise<void> {
  let latest = Date.now();
  const note = (request: Request) => {
    if (!request.url().includes('/streams/')) latest = Date.now();
  };
  page.on('request', note).on('requestfinished', note);
  const patience = Date.now() + 5 * settlingTime;
  while (Date.now() < Math.min(latest + settlingTime, patience)) await page.waitForTimeout(100);
  page.off('request', note).off('requestfinished', note);
}

async function photograph(stage: Stage, device: Device, language: string, scene: Scene): Promise<void> {
  const {preparation, signIn, pictures} = scene;
  const configuration = {...preparation?.configuration, ProfileSettings: {DefaultUILanguage: language}};
  const visit = await stage.open({...preparation, device, configuration});
  await signIn?.(visit);
  if (signIn && language !== 'en') {
    await visit.page.evaluate(code => void mw.customer.currentProfile?.setUILanguage(code), language);
    // A link that is followed while the menu changes its language would be lost.
    await visit.page.waitForTimeout(settlingTime);
    await visit.at(`app_${AppState.LoadingUILanguageChange}`).waitFor({state: 'detached'});
    await waitForAnswers(visit);
  }
  for (const [name, way] of Object.entries(pictures)) {
    await (typeof way === 'string' ? visit.goTo(way) : way(visit)).catch(
      report(`${device} ${language} ${name}`),
    );
    await waitForAnswers(visit);
    // One that stays is worth its picture.
    await visit.page
      .getByTestId(/spinner|activity_indicator|screen_loading/)
      .filter({visible: true})
      .first()
      .waitFor({state: 'hidden', timeout: 5000})
      .catch(() => {});
    await visit.page.screenshot({path: `dist/pictures/${device}/${language}-${name}.png`});
  }
}

const report = (place: string) => (error: unknown) => {
  process.exitCode = 1;
  console.error(`${place}: ${String(error).split('\n', 3).join(' ')}`);
};

export default async function takePictures(stage: Stage, named: string[]): Promise<void> {
  const choose = (all: string[]) =>
    all.some(one => named.includes(one)) ? all.filter(one => named.includes(one)) : all;
  const isDevice = (name: string): name is Device => name in devices;
  for (const device of choose(Object.keys(devices)).filter(isDevice))
    for (const language of choose(languages))
      for (const scene of scenes) {
        const place = `${device} ${language} ${Object.keys(scene.pictures)[0]}…`;
        await photograph(stage, device, language, scene).catch(report(place));
        (await stage.clear()).forEach(report(place));
      }
}
