/*
 * Renders the picture components in a real browser and checks the DOM attributes and computed
 * styles that result. Each test gets its own React root in a host of fixed size, which the filling
 * components take over. Files and their answers are simulated, so that a test decides in which
 * order they arrive.
 */
import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {Image} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {directionManager} from '@/i18n/direction';
import {GradientFill, GradientFillDirection, RadialGradientView, Separator, ZelvoImage} from '.';

const {Horizontal, DiagonalLeft, DiagonalRight} = GradientFillDirection;
const square = (color: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><rect width="2" height="2" fill="${color}"/></svg>`;

Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

let host: HTMLElement;
let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  // The relative position makes the host the frame for absolutely placed children. Its odd sides
  // bring out the rounding of a measured gradient.
  Object.assign(host.style, {position: 'relative', width: '101px', height: '51px'});
  root = createRoot(host);
});
afterEach(() => {
  act(() => root.unmount());
  host.remove();
  directionManager.setRtl(false);
  // Restores the spies on Log, but not stubbed globals, which a test has to undo itself.
  vi.restoreAllMocks();
});
const draw = (element: ReactNode) => act(async () => root.render(element));

describe('ZelvoImage', () => {
  // A function, because the element may be missing or replaced from one drawing to the next.
  const image = () => host.querySelector('img');

  it('draws markup, and new markup in its place', async () => {
    await draw(<ZelvoImage svg={square('#CB2828')} style={{width: 20, height: 10}} />);
    // Rejects if the browser cannot read the picture, so passing this step shows that the encoded
    // markup is a valid image.
    await image()?.decode();
    expect([image()?.width, image()?.height, image()?.naturalWidth]).toEqual([20, 10, expect.any(Number)]);
    expect(image()?.naturalWidth).toBeGreaterThan(0);
    // The svg is drawn although a source stands beside it.
    await draw(<ZelvoImage svg={square('#01B46B')} source={{uri: 'unused.png'}} />);
    expect(decodeURIComponent(image()?.src ?? '')).toContain('#01B46B');
  });

  it('takes an address as it stands', async () => {
    // It does not begin with <, so it must not be encoded again, which would turn %3C into %253C.
    await draw(<ZelvoImage svg="data:image/svg+xml,%3Csvg/%3E" />);
    expect(image()?.getAttribute('src')).toBe('data:image/svg+xml,%3Csvg/%3E');
  });

  it('reads a file of the application, and keeps its picture until the next one is there', async () => {
    const log = vi.spyOn(Log, 'error').mockImplementation(() => {});
    // Three answers, each settled by hand.
    const files = [createPromise<Response>(), createPromise<Response>(), createPromise<Response>()];
    vi.stubGlobal('fetch', async (uri: string) => files[Number(uri)]?.promise);
    // Reference 1 becomes address 0, which the stubbed fetch uses as the index in files.
    // ZelvoImage resolves references only where Image has this method.
    Object.assign(Image, {resolveAssetSource: (reference: number) => ({uri: String(reference - 1)})});
    const answer = (file: number, body: string) =>
      act(async () => files[file - 1]?.resolve(new Response(body)));
    const shown = () => decodeURIComponent(image()?.src ?? '');

    await draw(<ZelvoImage svg={1} />);
    await draw(<ZelvoImage svg={2} />);
    // The newer file answers first. The red one then arrives for a reference that is no longer
    // shown, and must not replace the blue one.
    await answer(2, square('blue'));
    await answer(1, square('red'));
    expect(shown()).toContain('blue');
    await draw(<ZelvoImage svg={3} />);
    // An empty file is logged, and the picture before it stays.
    await answer(3, '');
    expect(shown()).toContain('blue');
    expect(log.mock.calls).toEqual([['ZelvoImage', 'Empty svg for props.svg=3 uri=2']]);
    // The next test relies on the method being gone: that is why reference 7 has no address there.
    Reflect.deleteProperty(Image, 'resolveAssetSource');
    vi.unstubAllGlobals();
  });

  it('draws nothing without a picture, and says so', async () => {
    const log = vi.spyOn(Log, 'error').mockImplementation(() => {});
    await draw(<ZelvoImage />);
    await draw(<ZelvoImage svg={7} />);
    expect(host.childElementCount).toBe(0);
    expect(log.mock.calls).toEqual([
      ['ZelvoImage', 'source or svg must be defined'],
      ['ZelvoImage', 'Svg uri not found for 7'],
    ]);
  });
});

describe('GradientFill', () => {
  // Each row holds the direction and the expected gradient for left to right and right to left;
  // undefined stands for the default, which is vertical.
  it.each([
    [undefined, 'to top', 'to top'],
    [Horizontal, 'to right', 'to left'],
    [DiagonalLeft, 'to right bottom', 'to left bottom'],
    [DiagonalRight, 'to right top', 'to left top'],
  ])('runs in direction %s %s, or %s', async (direction, ltr, rtl) => {
    await draw(<GradientFill colors={['red', 'blue']} {...(direction && {direction})} />);
    const style = getComputedStyle(host.firstElementChild ?? host);
    // Puts the horizontal word first, turning "top left" into "left top", so that the order the
    // browser reports does not matter.
    const gradient = () => style.backgroundImage.replace(/\b(top|bottom) (left|right)\b/, '$2 $1');
    expect(gradient()).toContain(`${ltr}, rgb(255, 0, 0)`);
    // The mounted gradient has to follow the change by itself, as nothing is drawn again here.
    act(() => directionManager.setRtl(true));
    expect(gradient()).toContain(`${rtl}, rgb(255, 0, 0)`);
    expect([style.pointerEvents, style.width, style.height]).toEqual(['none', '101px', '51px']);
  });
});

it('a separator is vertical unless told otherwise', async () => {
  await draw(
    <>
      <Separator style={{height: 9}} />
      <Separator horizontal style={{width: 9}} />
    </>,
  );
  // These are whole pixels, in which the hairline is expected as 1; the 9 comes from the style.
  const sizes = [...host.children].map(line => [line.clientWidth, line.clientHeight]);
  expect(sizes).toEqual([
    [1, 9],
    [9, 1],
  ]);
});

describe('RadialGradientView', () => {
  // Only one stop has a location, so it is ignored until the last drawing below gives one to each.
  const colors = [{color: 'red'}, {color: 'lime', location: 0.1}, {color: 'blue', opacity: 0.5}];
  const attributes = (selector: string, ...names: string[]) =>
    [...host.querySelectorAll(selector)].map(element => names.map(name => element.getAttribute(name)));

  it.each([
    ['its radius', {radius: 40}, ['80', '80']],
    ['two radii', {ellipseRadius: {horizontal: 60, vertical: 30}}, ['120', '60']],
    ['the view', {}, ['102', '52']],
  ])('has the size of %s', async (_name, size, canvas) => {
    await draw(<RadialGradientView colors={colors} {...size} />);
    // The measured size arrives through a layout callback, possibly after the drawing is done, so
    // the check is repeated until it holds.
    await vi.waitFor(() => expect(attributes('svg', 'width', 'height')).toEqual([canvas]));
  });

  it('spreads, stretches and turns its colours', async () => {
    await draw(<RadialGradientView colors={colors} radius={10} scaleX={2} rotation={90} />);
    expect(attributes('stop', 'offset', 'stop-opacity')).toEqual([
      ['0', '1'],
      ['0.5', '1'],
      ['1', '0.5'],
    ]);
    // Radius 10 makes a canvas of 20. Stretched by 2 the rectangle is 40 wide and starts at 20 *
    // (1 - 2) / 2 = -10, which keeps it centred on 10, the point it turns around.
    expect(attributes('rect', 'x', 'width', 'height', 'transform')).toEqual([
      ['-10', '40', '20', 'rotate(90 10 10)'],
    ]);
    // The last colour in full, without the 0.5 opacity of its stop.
    expect(getComputedStyle(host.firstElementChild ?? host).backgroundColor).toBe('rgb(0, 0, 255)');
    // Now every stop has a location, so they are used as given, and the last one may stay below 1.
    await draw(
      <RadialGradientView colors={colors.map((stop, i) => ({...stop, location: i / 4}))} radius={10} />,
    );
    expect(attributes('stop', 'offset')).toEqual([['0'], ['0.25'], ['0.5']]);
  });
});
