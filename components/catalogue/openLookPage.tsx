/*
 * Mounts the catalogue's page in a real browser at a device's size, once left to right in English
 * and once right to left in Hebrew, and waits for the title to appear each time. The user agent
 * and the middleware are set before the page's modules are imported, since those may read them on
 * loading. If pictures are wanted, the page is scrolled and photographed screen by screen.
 */
import {View} from 'react-native';
import {createRoot} from 'react-dom/client';
import {expect, vi} from 'vitest';
import {page} from 'vitest/browser';
import {EventEmitter} from '@/foundation/events';
import type {DownloadEvents} from '@/mw/downloads/DownloadEvent';
import {installMw} from '@/testing/installMw';

interface Device {
  name: string;
  userAgent?: string;
  width: number;
  height: number;
}

/** `VITE_PHOTOGRAPH=1 npx vitest run --project browser components/catalogue` puts pictures into dist/look. */
const takesPictures = Boolean(import.meta.env['VITE_PHOTOGRAPH']);

async function takePictures(name: string, height: number) {
  // Finds the first div that hides more than one screen of content. Without one, the loop below
  // has a bound of 0 and takes no picture.
  const scrollView = [...document.querySelectorAll('div')].find(
    ({scrollHeight, clientHeight}) => scrollHeight > clientHeight + height,
  );
  // A scroll height of 2500 at a screen height of 1000 gives three parts, at 0, 1000 and 2000; the
  // browser stops the last at the end of the content.
  for (let part = 0; part * height < (scrollView?.scrollHeight ?? 0); part += 1) {
    scrollView?.scrollTo({top: part * height});
    await document.fonts.ready;
    await page.screenshot({path: `../../dist/look/${name}-${String(part).padStart(2, '0')}.png`});
  }
}

/** Opens the page as that device, in both reading directions. */
export async function openLookPage({name, userAgent, width, height}: Device): Promise<void> {
  // The device is read once, by the first module that asks; so nothing of the application is loaded earlier.
  if (userAgent) Object.defineProperty(navigator, 'userAgent', {value: userAgent});
  installMw({downloadManager: new EventEmitter<DownloadEvents>()});
  const {LookPage} = await import('./LookPage');
  const {fontManager} = await import('@/components/fonts');
  const {directionManager} = await import('@/i18n/direction');
  await page.viewport(width, height);
  document.body.style.margin = '0';
  const host = document.body.appendChild(document.createElement('div'));
  // The fixed height bounds the page, so that it scrolls inside its own view and not with the
  // document.
  Object.assign(host.style, {display: 'flex', height: '100vh'});

  for (const [language, dir, title] of [
    ['en', 'ltr', 'The Lighthouse Keeper'],
    ['he', 'rtl', 'שומר המגדלור'],
  ] as const) {
    fontManager.setFontFamily(language);
    directionManager.setRtl(dir === 'rtl');
    const root = createRoot(host);
    root.render(
      <View {...{dir}} style={{flex: 1}}>
        <LookPage />
      </View>,
    );
    await vi.waitFor(() => expect(host.textContent).toContain(title));
    if (takesPictures) await takePictures(`${name}-${language}`, height);
    // Frees the host, so that the next language can create its own root on the same element.
    root.unmount();
  }
}
