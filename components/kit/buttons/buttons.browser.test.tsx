/*
 * Draws buttons and checkboxes in a real document and checks computed styles, focus and presses
 * with the big-screen measures. The platform import comes first because the button modules choose
 * tables by platform while they load. Each test mounts its content through draw, finds elements by
 * test ID through get, and leaves the unmounting to afterEach.
 */
import '@/testing/platforms/stbbrowser';
import {useState} from 'react';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {IconType} from '@/components/kit/icons';
import {StylesUpdater, transparent} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {ButtonSize, Checkbox, ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '.';

/**
 * Shared by draw, get and afterEach. A test has to draw before it calls get, and draw just once,
 * since a second call would replace the view without unmounting the first.
 */
let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());
const draw = async (content: React.ReactNode) => {
  // flex-start keeps the children from being stretched to the width of the layer.
  view = await mount(
    <FocusLayerManager>
      <FocusLayer style={{alignItems: 'flex-start'}}>{content}</FocusLayer>
    </FocusLayerManager>,
  );
};
/**
 * Throws instead of returning null, so a missing element fails the test with its ID.
 */
const get = (id: string): HTMLElement => {
  const element = view.host.querySelector<HTMLElement>(`[data-testid="${id}"]`);
  if (!element) throw new TypeError(`There is no ${id}`);
  return element;
};

const {Secondary, Tertiary, Quaternary, Icon} = ZelvoButtonTheme;
const {button} = StylesUpdater.baseColors;
const {primary, quaternary} = button;
const {xxLarge} = dimensions.margins;

/** As the browser writes it. */
const normalize = (color: string): string => {
  // Computed colours come back in the browser's own notation, so expected ones take the same
  // route. The element must be in the document while its style is read, as a detached one has no
  // computed colour.
  const element = document.body.appendChild(document.createElement('i'));
  element.style.color = color;
  const {color: normalized} = getComputedStyle(element);
  element.remove();
  return normalized;
};

/**
 * getPropertyValue wants CSS names: paddingLeft becomes padding-left.
 */
const hyphenate = (name: string) => name.replaceAll(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);

describe('the look', () => {
  type Look = Partial<
    Record<'height' | 'width' | 'borderWidth' | 'paddingLeft' | 'marginTop' | 'fontSize', number>
  > &
    Partial<Record<'borderColor' | 'backgroundColor' | 'color', string>>;
  // Each look lists just the properties that its case is about. Without a size the theme's default
  // counts: M for Primary, hence 60 high. Selected, the border grows from 4 to 6 and the padding
  // gives up those 2. The caller's height of 10 loses to the 40 of a small Secondary button, while
  // its marginTop of 3 stays. Tertiary at L is 100 high, yet its font stays at 26, because
  // big-screen text goes by theme.
  const cases: [name: string, props: ZelvoButtonProps, look: Look][] = [
    [
      'at rest',
      {staticallyFocused: false},
      {
        height: 60,
        borderWidth: 4,
        paddingLeft: xxLarge,
        borderColor: primary.background.unfocused,
        backgroundColor: 'transparent',
        color: primary.text.unfocused,
        fontSize: 24,
      },
    ],
    [
      'selected',
      {isSelected: true},
      {borderWidth: 6, paddingLeft: xxLarge - 2, borderColor: primary.background.selected},
    ],
    ['focused', {staticallyFocused: true}, {backgroundColor: primary.background.focused}],
    ['special', {useSpecialPrimaryStyling: true}, {color: primary.text.focused}],
    [
      'with a height of the caller',
      {style: {height: 10, marginTop: 3}, theme: Secondary},
      {
        height: 40,
        marginTop: 3,
        backgroundColor: transparent(button.secondary.background.unfocused, 0.1),
      },
    ],
    ['large at rest', {theme: Quaternary}, {height: 90, marginTop: 5, color: quaternary.text.unfocused}],
    ['large and focused', {theme: Quaternary, staticallyFocused: true}, {height: 100, marginTop: 0}],
    ['an icon', {theme: Icon, icon: {type: IconType.Play}}, {width: 60, height: 60}],
    ['an icon that loads', {theme: Icon, loading: true}, {width: 110}],
    ['a larger size', {theme: Tertiary, size: ButtonSize.L}, {height: 100, fontSize: 26}],
  ];

  it.each(cases)('%s', async (_name, props, look) => {
    // The first button is there to take the focus, so that the measured one is at rest unless its
    // props say otherwise.
    await draw(
      <>
        <ZelvoButton text="Has the focus" />
        <ZelvoButton text="Watch now" testID="button" {...props} />
      </>,
    );
    // React Native for Web marks text elements with dir=auto. An icon button may have none, so the
    // button itself stands in.
    const text = getComputedStyle(get('button').querySelector('[dir=auto]') ?? get('button'));
    const box = getComputedStyle(get('button'));
    const measured = Object.keys(look).map(key => [
      key,
      (key === 'color' || key === 'fontSize' ? text : box).getPropertyValue(hyphenate(key)),
    ]);
    // Both sides become objects of strings, 60 as "60px", so a failure shows all differing
    // properties at once.
    expect(Object.fromEntries(measured)).toEqual(
      Object.fromEntries(
        Object.entries(look).map(([key, value]) => [
          key,
          typeof value === 'number' ? `${value}px` : normalize(value),
        ]),
      ),
    );
  });
});

it('has an icon for a look while it is focused', async () => {
  const onFocus = vi.fn();
  const icon = {type: IconType.Play};
  await draw(
    <>
      <ZelvoButton text="Watch now" icon={icon} themeFocused={Icon} onFocus={onFocus} />
      <ZelvoButton text="Other" />
    </>,
  );
  // The ID is made from the text. One call of onFocus shows that the switch to the icon look does
  // not focus the button a second time.
  expect([getFocusedID(), onFocus.mock.calls.length]).toEqual(['button_watch_now', 1]);
  expect(get('button_watch_now').textContent).not.toContain('WATCH');
  press('ArrowDown');
  // The text returns with a later render, hence the wait.
  await vi.waitFor(() => expect(get('button_watch_now').textContent).toContain('WATCH NOW'));
});

it('can be reached while it loads: the focus comes back to it when a dialog closes', async () => {
  await draw(<ZelvoButton loading text="Record" />);
  expect(getFocusedID()).toBe('button_record');
});

it.each<[string, ZelvoButtonProps, number]>([
  ['acts', {}, 1],
  ['does nothing while it loads', {loading: true}, 0],
  ['does nothing when disabled', {disabled: true}, 0],
])('pressed, it %s', async (_name, props, times) => {
  const onPress = vi.fn();
  await draw(<ZelvoButton onPress={onPress} {...props} />);
  // With neither text nor testID given, the button is found under plain "button".
  get('button').click();
  expect(onPress).toHaveBeenCalledTimes(times);
});

it('a checkbox reports what several quick presses have come to', async () => {
  const onPress = vi.fn();
  const Page = () => {
    const [selected, setSelected] = useState(false);
    // The reported value becomes the new state, so the checkbox is controlled as on a real page.
    onPress.mockImplementation(setSelected);
    return <Checkbox testID="box" selected={selected} onPress={onPress} />;
  };
  await draw(<Page />);
  // The rounds build on one another. From false, three clicks come to true; two more lead back to
  // true; one last click gives false.
  for (const [clicks, expected] of [
    [3, true],
    [2, true],
    [1, false],
  ] as const) {
    // There is no await between the clicks, so they arrive in one go before settle lets the page
    // catch up.
    for (let click = 0; click < clicks; click++) get('box').click();
    await settle();
    // One report for each round, with the final value, even when two clicks cancel out.
    expect(onPress.mock.calls).toEqual([[expected]]);
    expect(get('box').childElementCount).toBe(expected ? 1 : 0);
    // Clears the recorded calls but keeps the implementation, so the state goes on being updated.
    onPress.mockClear();
  }
});
