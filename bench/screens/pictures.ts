// npm run pictures [-- DEVICE… LANGUAGE…]: photographs the screens in English and Hebrew into dist/pictures.
import {devices, type Device} from '@/journeys/support/devices';
import type {Stage} from '@/journeys/support/Stage';
import {scenes, type Scene} from './scenes';

const languages = ['en', 'he'];
const settlingTime = 2000;

async function photograph(stage: Stage, device: Device, language: string, scene: Scene): Promise<void> {
  const {preparation, signIn, pictures} = scene;
  const configuration = {...preparation?.configuration, ProfileSettings: {DefaultUILanguage: language}};
  const visit = await stage.open({...preparation, device, configuration});
  await signIn?.(visit);
  if (signIn && language !== 'en') {
    await visit.page.evaluate(code => void mw.customer.currentProfile?.setUILanguage(code), language);
    await visit.page.waitForTimeout(settlingTime * 2);
  }
  for (const [name, way] of Object.entries(pictures)) {
    await (typeof way === 'string' ? visit.goTo(way) : way(visit)).catch(
      report(`${device} ${language} ${name}`),
    );
    await visit.page.waitForTimeout(settlingTime);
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
