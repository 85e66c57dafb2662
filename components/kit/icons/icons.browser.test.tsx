/*
 * Renders the icon components into a real browser page and checks what comes out there: painted
 * glyphs, computed styles, mirroring, an animation and the ring of a download. Each test draws
 * through its own React root into a fresh host element and reads the result back from the DOM.
 * Reading direction, timers and the look are shared by the whole page, so whatever a test changes
 * has to be put back before the next one runs.
 */
import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {StylesUpdater} from '@/components/kit/styling';
import {createPromise} from '@/foundation/core/async';
import {DownloadStatus} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {directionManager} from '@/i18n/direction';
import {DownloadEvent, type DownloadEvents} from '@/mw/downloads/DownloadEvent';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {DownloadContext} from './DownloadContext';
import {DownloadingIcon} from './DownloadingIcon';
import glyphSet from './IconGlyphSet.json';
import {directionIcons} from './IconType';
import {hasIcon, Icon, IconType} from '.';

// React looks for this flag when act is used and warns about the environment when it is missing.
Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

let host: HTMLElement;
let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  root = createRoot(host);
});
// The tree is unmounted before its host goes, so that effects are cleaned up while their elements
// are still in the page.
afterEach(() => {
  act(() => root.unmount());
  host.remove();
  directionManager.setRtl(false);
  vi.useRealTimers();
});
/**
 * Awaiting the async act also lets promises started by effects settle, so a caller can look at the
 * DOM right afterwards.
 */
const draw = (element: ReactNode) => act(async () => root.render(element));
/**
 * Falls back to the host when nothing was drawn, so that a missing icon fails a comparison instead
 * of throwing on null.
 */
const glyph = () => host.querySelector<HTMLElement>('[data-testid]') ?? host;

describe('the glyphs', () => {
  it('stand in the font under the code points of the list', async () => {
    const {icons, preferences} = glyphSet;
    const {fontFamily} = preferences.fontPref.metadata;
    // A canvas does not wait for a web font; text painted before the font is loaded would come out
    // in a fallback one.
    await document.fonts.load(`24px ${fontFamily}`);
    const context = Object.assign(document.createElement('canvas'), {width: 48, height: 48}).getContext(
      '2d',
      {
        willReadFrequently: true,
      },
    );
    if (!context) throw new TypeError('No canvas');
    // Returns the pixels as one string, so that two pictures can be compared with ===. Without the
    // clearing, the characters painted before would still be in the picture.
    const paint = (character: string) => {
      context.clearRect(0, 0, 48, 48);
      context.font = `24px ${fontFamily}`;
      context.fillText(character, 12, 36);
      return context.getImageData(0, 0, 48, 48).data.join('');
    };
    // The reference picture for a character without a glyph: an icon that paints the same pixels
    // counts as undrawn.
    const missing = paint('\uF8FE');
    const undrawn = icons.filter(({properties: {code}}) => paint(String.fromCodePoint(code)) === missing);
    // The count has to change together with the list. On a failure the second array shows the
    // entries that lack a glyph.
    expect([icons.length, undrawn]).toEqual([198, []]);
  });

  it('are found by their exact names', () => {
    // Case matters: icon_x is found, Icon_x is not.
    const names = ['icon_x', 'oxxo', 'favorite-channel-solid', 'Icon_x', 'icon_y'];
    expect(names.map(hasIcon)).toEqual([true, true, true, false, false]);
  });
});

describe('an icon', () => {
  it('is a glyph in the colour of the look', async () => {
    installMw({cms: {stylingApplied: async () => {}}});
    await draw(<Icon type={IconType.Play} size={24} />);
    // A computed style is live, so this object also shows the colour after the look has changed
    // below.
    const style = getComputedStyle(glyph());
    expect([glyph().dataset.testid, style.fontSize, style.color]).toEqual([
      'icon_icon_play',
      '23px',
      'rgb(255, 255, 255)',
    ]);
    act(() => StylesUpdater.update({version: '5', revision: 1, styling: {white: '#010203'}}));
    expect(style.color).toBe('rgb(1, 2, 3)');
    // Puts the shared look back, which would otherwise stay in force for the tests that follow.
    act(() => StylesUpdater.reset());
    await draw(<Icon shadow type={IconType.Play} size={24} color="red" />);
    const {height, minHeight, width, color, textShadow} = getComputedStyle(glyph());
    expect([height, minHeight, width, color]).toEqual(['32px', '32px', '32px', 'rgb(255, 0, 0)']);
    expect(textShadow).toContain('4px');
  });

  it('is mirrored when it shows a direction', async () => {
    directionManager.setRtl(true);
    const isMirrored = async (element: ReactNode) => {
      // The browser reports a horizontal flip as this matrix: x is multiplied by -1, y stays.
      await draw(element);
      return getComputedStyle(glyph()).transform === 'matrix(-1, 0, 0, 1, 0, 0)';
    };
    const mirrored = new Set<IconType>();
    // The Set drops names that share a value. The key mounts each icon anew, so nothing is carried
    // over from the one before.
    for (const type of new Set(Object.values(IconType))) {
      if (await isMirrored(<Icon key={type} type={type} size={24} />)) mirrored.add(type);
    }
    // Compares both ways: an icon that is mirrored without being listed fails, and so does a
    // listed one that is not mirrored.
    expect(mirrored).toEqual(directionIcons);
    // Has to come before the direction is switched back, or it would pass even if ignoreRtl had no
    // effect.
    expect(await isMirrored(<Icon ignoreRtl type={IconType.ArrowLeft} size={24} />)).toBe(false);
    directionManager.setRtl(false);
    expect(await isMirrored(<Icon type={IconType.ArrowLeft} size={24} />)).toBe(false);
  });

  it('of a connection that is being made moves', async () => {
    // The clock is replaced before the icon is drawn, so that the timer it starts is already a
    // fake one.
    vi.useFakeTimers();
    await draw(<Icon type={IconType.CastConnecting} size={24} />);
    // Tells the frames apart by how much of the picture's source precedes the first fully opaque
    // part.
    const frame = () =>
      decodeURIComponent(host.querySelector('img')?.src ?? '').split('opacity="1"')[0]?.length;
    const frames = [frame()];
    // Three steps give four readings. Three different values, with the fourth equal to the first,
    // mean a cycle of three frames of 750 ms.
    for (let step = 0; step < 3; step += 1) {
      act(() => void vi.advanceTimersByTime(750));
      frames.push(frame());
    }
    expect([new Set(frames).size, frames[3]]).toEqual([3, frames[0]]);
    // Taking the icon away must also stop its timer.
    await draw(null);
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('the ring of a download', () => {
  const circumference = 2 * Math.PI * 15;
  // The dash offset is the part of the circle left undrawn. At 30 percent it is about 65.97 of
  // 94.25, which is 70 percent, and 100 - 70 gives 30. Without an arc the result is NaN, which
  // equals none of the expected numbers.
  const shown = () => {
    const arc = host.querySelector('circle[stroke-dasharray]');
    return Math.round(100 - (100 * Number(arc?.getAttribute('stroke-dashoffset'))) / circumference);
  };
  // Drawing it again with another id updates the mounted ring instead of replacing it, so the
  // tests also cover the switch between downloads.
  const ring = (downloadId?: string) => (
    <DownloadContext value={{downloadId, setDownloadId: () => {}}}>
      <DownloadingIcon width={24} height={24} />
    </DownloadContext>
  );

  it('follows its own download while it runs', async () => {
    // A real emitter with one lookup added: the lookup gives the ring its first value, the events
    // give the later ones.
    const manager = Object.assign(new EventEmitter<DownloadEvents>(), {
      getDownloadById: async (id: string) => fake<DownloadObject>({progress: id === 'a' ? 30 : 60}),
    });
    installMw({downloadManager: manager});
    await draw(ring());
    expect(shown()).toBe(0);
    await draw(ring('a'));
    expect(shown()).toBe(30);
    const {Complete, Downloaded, InProgress} = DownloadStatus;
    // The rows build on each other. Another download's change and a status that is not running
    // both leave 45 standing; 150 is cut to 100 and -5 raised to 0.
    for (const [change, percent] of [
      [{id: 'a', status: InProgress, progress: 45}, 45],
      [{id: 'b', status: InProgress, progress: 70}, 45],
      [{id: 'a', status: Complete, progress: 80}, 45],
      [{id: 'a', status: Downloaded, progress: 150}, 100],
      [{id: 'a', status: InProgress, progress: -5}, 0],
    ] as const) {
      act(() => manager.notify(DownloadEvent.DownloadChanged, change));
      expect(shown()).toBe(percent);
    }
    // The value now comes from the lookup for b, not from the event about b that was ignored
    // earlier.
    await draw(ring('b'));
    expect(shown()).toBe(60);
  });

  it('is not changed by a late answer for another download', async () => {
    // Settled by hand, so that the answer for a arrives only after the ring has moved on to b.
    const late = createPromise<DownloadObject>();
    const manager = Object.assign(new EventEmitter<DownloadEvents>(), {
      getDownloadById: async (id: string) =>
        id === 'a' ? late.promise : fake<DownloadObject>({progress: 60}),
    });
    installMw({downloadManager: manager});
    await draw(ring('a'));
    await draw(ring('b'));
    await act(async () => late.resolve(fake<DownloadObject>({progress: 30})));
    expect(shown()).toBe(60);
  });
});
