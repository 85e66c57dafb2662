import {View} from 'react-native';
import {createRoot} from 'react-dom/client';
import {expect, vi} from 'vitest';
import {page} from 'vitest/browser';

interface Device {
  userAgent?: string;
  width: number;
  height: number;
}

/** Texts that stand out of their box, or whose lines are too low for their letters. */
const getBrokenTexts = (host: HTMLElement) =>
  [...host.querySelectorAll<HTMLElement>('[dir=auto]')]
    .filter(element => {
      const {fontSize, lineHeight, textOverflow} = getComputedStyle(element);
      const isWide = element.scrollWidth > element.clientWidth + 1 && textOverflow !== 'ellipsis';
      return isWide || parseFloat(lineHeight) < parseFloat(fontSize);
    })
    .map(element => element.textContent);

/** Opens the page as that device, in both reading directions. */
export async function openLookPage({userAgent, width, height}: Device): Promise<void> {
  // The device is read once, by the first module that asks; so nothing of the application is loaded earlier.
  if (userAgent) Object.defineProperty(navigator, 'userAgent', {value: userAgent});
  const {installCatalogue} = await import('../installCatalogue');
  installCatalogue();
  const {LookPage} = await import('../LookPage');
  const {fontManager} = await import('@/components/kit/fonts');
  const {directionManager} = await import('@/i18n/direction');
  await page.viewport(width, height);
  document.body.style.margin = '0';
  const host = document.body.appendChild(document.createElement('div'));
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
    await vi.waitFor(() => expect(host.textContent).toContain(title), {timeout: 20_000});
    await document.fonts.ready;
    expect(getBrokenTexts(host)).toEqual([]);
    root.unmount();
  }
}
