/*
 * Draws texts into a real browser page and reads back what the browser computed: face, size,
 * direction, case and the cut of long lines. Font family and layout direction live in shared
 * managers, so a test changes them there and expects mounted texts and held hooks to follow, and
 * the state is put back after each test. The measuring of texts is replaced by a mock, because
 * only Android's host can do it. Most drawing goes through act, while the tests of the measured
 * cut leave it, as they wait for sizes that the browser reports later.
 */
import {act} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {fontManager, FontStyle} from '@/components/kit/fonts';
import {Log} from '@/foundation/core/log';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {directionManager} from '@/i18n/direction';
import type {TextToMeasure} from './measureText';
import {TextType, useFont, useInlineText, useTextStyle, ZelvoEllipsizedText, ZelvoText} from '.';

/**
 * The call to vi.mock is moved above the imports, and its factory hands out this function. Without
 * vi.hoisted the constant would not yet exist when the factory runs.
 */
const measureText = vi.hoisted(() => vi.fn());
vi.mock('./measureText', () => ({measureText}));

let host: HTMLElement;
let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  root = createRoot(host);
});
afterEach(() => {
  // Unmounting comes before the managers are reset, so that the reset redraws no text that is
  // still mounted.
  act(() => root.unmount());
  host.remove();
  directionManager.setRtl(false);
  fontManager.setFontFamily('en');
});
const draw = (element: React.ReactNode) => act(() => root.render(element));
const text = () => host.firstElementChild as HTMLElement;

describe('a text', () => {
  it('has the face, the measures and the direction of its layout', () => {
    draw(<ZelvoText textType={TextType.Title2}>News</ZelvoText>);
    // A computed style is live: the same object gives the new face and alignment after the
    // managers change, so it is read twice without being fetched again.
    const style = getComputedStyle(text());
    expect([style.fontFamily, style.fontSize, style.textAlign]).toEqual(['FiraSans-Bold', '26px', 'left']);
    act(() => {
      fontManager.setFontFamily('he');
      directionManager.setRtl(true);
    });
    expect([style.fontFamily, style.textAlign]).toEqual(['Rubik-Bold', 'right']);
  });

  it('is cut at its end, whatever the direction of the layout', () => {
    directionManager.setRtl(true);
    draw(
      <>
        <ZelvoText numberOfLines={1}>The Lighthouse Keeper</ZelvoText>
        <ZelvoText numberOfLines={1}>שומר המגדלור</ZelvoText>
      </>,
    );
    // The layout runs from right to left for both, yet the English text keeps ltr. The direction
    // follows the letters, and with it the side on which the ellipsis stands.
    expect([...host.children].map(element => getComputedStyle(element).direction)).toEqual(['ltr', 'rtl']);
  });

  it('changes the case of strings only', () => {
    // The children arrive as a string, an element and a string. The strings become upper case,
    // while the element passes through untouched, so "two" stays small.
    draw(<ZelvoText upperCase>one {<b key="two">two</b>} three</ZelvoText>);
    expect(text().textContent).toBe('ONE two THREE');
  });

  it('keeps what must run from left to right', () => {
    draw(<ZelvoText forceLTR>+1</ZelvoText>);
    expect(text().textContent).toBe('+1');
    act(() => directionManager.setRtl(true));
    // U+202A opens a left-to-right embedding. It is expected only in a right-to-left layout, which
    // keeps the plus sign before the digit.
    expect(text().textContent).toBe('\u202A+1');
  });

  it.each([
    ['FiraSans-Bold', 'Evening Ελληνικά Вечер חדשות'],
    ['Rubik-ExtraBold', 'Evening Вечер חדשות'],
    ['FiraSansExtraCondensed-Regular', 'Evening Ελληνικά'],
  ])('%s has the letters of the languages', async (face, letters) => {
    // The browser loads those faces of the family whose ranges hold the given letters. Each word
    // is in a script of its own, so four words must bring four faces, and a missing script makes
    // the count too small.
    const loaded = await document.fonts.load(`20px '${face}'`, letters);
    expect(loaded.length).toBe(letters.split(' ').length);
  });
});

describe('a text cut by measuring', () => {
  // The browser itself reports the width, at a time of its own.
  const setActing = (value: boolean) => Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: value});
  // With the flag on, React expects updates to happen inside act and warns of others. It goes back
  // on before the outer afterEach, which unmounts inside act.
  beforeEach(() => void setActing(false));
  afterEach(() => void setActing(true));

  const title = 'The Lighthouse Keeper, again';
  const element = (children: string, width: number) => (
    <div style={{display: 'flex', flexDirection: 'column', width}}>
      <ZelvoEllipsizedText ellipsizeOnce numberOfLines={1}>
        {children}
      </ZelvoEllipsizedText>
    </div>
  );

  it('is measured again for another text, but not for another width', async () => {
    // Each character counts as 10 wide. At 250 a line holds 25, so the title of 28 takes two lines
    // and its first ends at 25. "The Lighthouse Keeper..." has 24 and fits.
    measureText.mockImplementation(async ({text: part, width}: TextToMeasure) => ({
      lineCount: Math.ceil(part.length / (width / 10)),
      lineInfo: {end: width / 10},
    }));
    root.render(element(title, 250));
    expect(host.textContent).toBe('');
    await vi.waitFor(() => expect(host.textContent).toBe('The Lighthouse Keeper...'));
    expect(measureText).toHaveBeenCalledWith(
      expect.objectContaining({text: title, width: 250, fontSize: 26, lineInfoForLine: 0}),
    );
    root.render(element(title, 150));
    // Three frames leave time for a new measurement to show, were the narrower width to cause one.
    // At 150 the text would have to be cut shorter.
    for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
    expect(host.textContent).toBe('The Lighthouse Keeper...');
    root.render(element('Small Hours', 150));
    // At 150 a line holds 15 characters, so these 11 are shown whole.
    await vi.waitFor(() => expect(host.textContent).toBe('Small Hours'));
    expect(measureText).not.toHaveBeenCalledWith(expect.objectContaining({text: title, width: 150}));
  });

  it('is shown whole when it cannot be measured', async () => {
    const log = vi.spyOn(Log, 'error').mockImplementation(() => {});
    const failure = new Error('no such module');
    measureText.mockRejectedValue(failure);
    root.render(element(title, 250));
    await vi.waitFor(() => expect(host.textContent).toBe(title));
    // The failure must be logged and not swallowed, with the error itself passed on.
    expect(log).toHaveBeenCalledWith('ZelvoText', 'Measuring text failed, using ZelvoBaseText', failure);
    log.mockRestore();
  });
});

it('styles that are held follow the language', () => {
  // Both hooks run in one component, so one change of language has to refresh the two results
  // together.
  const hook = renderHook(() => [useFont(FontStyle.Bold), useTextStyle(TextType.Body).fontFamily], null);
  expect(hook.current).toEqual(["'FiraSans-Bold'", "'FiraSans-Regular'"]);
  act(() => void fontManager.setFontFamily('he'));
  expect(hook.current).toEqual(["'Rubik-Bold'", "'Rubik-Regular'"]);
  hook.unmount();
});

it('an inline text keeps the first width that holds more than a letter', () => {
  const onLayout = vi.fn();
  const hook = renderHook(() => useInlineText({onLayout, textType: TextType.Body}), null);
  const layOut = (width: number) => {
    const event = {nativeEvent: {layout: {x: 0, y: 0, width, height: 20}}};
    act(() => hook.current.onTextLayout(event as Parameters<typeof hook.current.onTextLayout>[0]));
  };
  // 26 is not above the font size of the body text, so the hook ignores it and the text goes on
  // growing.
  layOut(26);
  expect([hook.current.textReady, hook.current.textStyle.flexGrow]).toEqual([false, 1]);
  layOut(120);
  // The width of 120 has already been fixed, so this wider layout changes nothing and does not
  // reach onLayout.
  layOut(300);
  expect(hook.current.textStyle).toEqual({width: 120, flexGrow: 0, flexShrink: 1});
  expect([hook.current.textReady, onLayout.mock.calls.length]).toEqual([true, 1]);
});
