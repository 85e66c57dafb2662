/*
 * Mounts the rich text, its scroll view and its popup in a browser, then works them with clicks
 * and remote-control keys. Each test stores its mount in the shared `view`, which the hook after
 * it unmounts, so a test that mounts nothing would break that hook. What is drawn and focused is
 * read from the page itself.
 */
import '@/testing/platforms/stbbrowser';
import {View} from 'react-native';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {directionManager} from '@/i18n/direction';
import {FocusableScrollView, RichText, RichTextPopup} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(async () => {
  await view.unmount();
  // The direction is shared by the whole module graph; left at right-to-left, it would change the
  // alignment in the tests that follow.
  directionManager.setRtl(false);
});

/**
 * Empty texts are dropped, but a zero-width space counts as text, so a blank paragraph still shows
 * up in the list.
 */
const getTexts = () =>
  [...view.host.querySelectorAll('[dir=auto]')].map(({textContent}) => textContent).filter(Boolean);
/**
 * If an element and one inside it hold the same text, both match. The inner one comes later in the
 * document, so `findLast` picks it.
 */
const findText = (text: string) =>
  [...view.host.querySelectorAll<HTMLElement>('[dir=auto], span')].findLast(
    ({textContent}) => textContent === text,
  );

describe('a text of the operator', () => {
  // Goes on only when some text is drawn; otherwise a check could read a page that is still empty.
  const show = async (htmlContent: string, onLinkPress?: (address: string) => void) => {
    view = await mount(<RichText htmlContent={htmlContent} onLinkPress={onLinkPress} />);
    await waitFor(() => expect(getTexts()).not.toEqual([]));
  };

  it('is drawn in paragraphs, lines and lists', async () => {
    await show(`<h1>Terms</h1>
      <p>One &amp; <b>two</b><br>three</p><p><br></p>
      <ol><li>first</li><li>second</li></ol><ul><li>dot</li></ul>loose`);
    // Numbers are texts apart from their items, while the dot of the plain list adds no text. The
    // paragraph with nothing but a line break gives the zero-width space.
    expect(getTexts()).toEqual([
      'Terms',
      'One & two\nthree',
      '\u200B',
      '1. ',
      'first',
      '2. ',
      'second',
      'dot',
      'loose',
    ]);
  });

  it('brings neither markup nor code into the page', async () => {
    const run = vi.fn();
    Object.assign(globalThis, {run});
    const onLinkPress = vi.fn();
    // The first link hides a line feed inside its scheme, which the parser decodes and `runsCode`
    // strips before it tests the address. The escaped image must come out as words, not as an
    // element.
    await show(
      `<script>run()</script><img src="x:" onerror="run()" alt="picture"><iframe src="javascript:run()"></iframe>
      <p onclick="run()" style="background-image:url(x:)">text</p>&lt;img src="x:" onerror="run()"&gt;
      <a href="java&#10;script:run()">bad</a> <a href="https://operator.example/a?b=1&amp;c=2">good</a>`,
      onLinkPress,
    );
    // All three are clicked, but only the last has an address that may be reported, with its
    // `&amp;` decoded.
    for (const text of ['text', 'bad', 'good']) findText(text)?.click();
    expect(view.host.querySelector('img, script, iframe, a, [onclick], [href]')).toBeNull();
    expect(run).not.toHaveBeenCalled();
    expect(onLinkPress.mock.calls).toEqual([['https://operator.example/a?b=1&c=2']]);
  });

  it('is aligned as the language reads', async () => {
    directionManager.setRtl(true);
    await show('<p class="ql-align-left">left</p><p class="ql-align-right">right</p><p>none</p>');
    const alignments = ['left', 'right', 'none'].map(text => {
      const element = findText(text);
      return element && getComputedStyle(element).textAlign;
    });
    // Left and right are swapped, and the paragraph without a class follows the base style, which
    // is `left` swapped to `right`.
    expect(alignments).toEqual(['right', 'left', 'right']);
  });

  it('is not loaded for nothing', async () => {
    view = await mount(<RichText />);
    expect(view.host.childElementCount).toBe(0);
  });
});

/**
 * A missing element gives NaN, which equals no expected place, so the check fails instead of
 * throwing here.
 */
const getTop = (id: string) =>
  document.querySelector(`[data-testid="${id}"]`)?.getBoundingClientRect().top ?? NaN;

it('arrows scroll a view step by step, and coming back leaves it where it was', async () => {
  const counts: number[] = [];
  view = await mount(
    <DialogPage>
      <View style={{height: 500, width: 300}}>
        <FocusableScrollView focusWhenReady onFocusHoldersCount={count => void counts.push(count)}>
          <View style={{height: 800}} testID="content" />
        </FocusableScrollView>
      </View>
      <ZelvoButton text="below" />
    </DialogPage>,
  );
  await waitFor(() => expect(getFocusedID()).toBe('focus_holder_0'));
  const top = getTop('content');
  // Content 800 high in a view of 500 has four focus holders, 200 apart, and can scroll by 800 -
  // 500 = 300. At 100 a press, three presses reach the end.
  const places = [0, 1, 2, 3].map(index => getTop(`focus_holder_${index}`) - top);
  expect([places, counts.at(-1)]).toEqual([[0, 200, 400, 600], 4]);
  for (const offset of [100, 200, 300]) {
    press('ArrowDown');
    await waitFor(() => expect(getTop('content')).toBeCloseTo(top - offset, 0));
  }
  // At the end of the content the next press leaves the view. Coming back must land on the last
  // holder, and the pause gives an unwanted scroll time to show.
  press('ArrowDown');
  expect(getFocusedID()).toBe('button_below');
  press('ArrowUp');
  await settle(300);
  expect([getFocusedID(), getTop('content')]).toEqual(['focus_holder_3', expect.closeTo(top - 300, 0)]);
  press('ArrowUp');
  await waitFor(() => expect(getTop('content')).toBeCloseTo(top - 200, 0));
});

describe('a dialog around such a text', () => {
  // Drawn hidden first, so that the dialog opens over a page that already has its opener, where
  // the focus is expected after closing.
  const open = async (content: string) => {
    const onPositive = vi.fn();
    const draw = (visible: boolean) => (
      <DialogPage>
        <ZelvoButton text="opener" />
        <RichTextPopup visible={visible} title="Terms" content={content} onPositive={onPositive} />
      </DialogPage>
    );
    view = await mount(draw(false));
    await view.render(draw(true));
    return {onPositive, close: () => view.render(draw(false))};
  };

  it('is read by arrows down to its button', async () => {
    const {onPositive, close} = await open('<p>line</p>'.repeat(40));
    await waitFor(() => expect(getFocusedID()).toBe('focus_holder_0'));
    // How many presses the text takes depends on its height, so the loop ends at the button; the
    // limit of 30 stops it if the button is never reached.
    for (let count = 0; count < 30 && getFocusedID() !== 'button_ok'; count++) {
      press('ArrowDown');
      await settle(50);
    }
    await userEvent.keyboard('{Enter}');
    expect(onPositive).toHaveBeenCalledTimes(1);
    await close();
    await waitFor(() => expect(getFocusedID()).toBe('button_opener'));
  });

  it('goes to its button when there is nothing to scroll', async () => {
    await open('<p>short</p>');
    await waitFor(() => expect(getFocusedID()).toBe('button_ok'));
    // The scroll view asks for focus when ready, so a second look makes sure that it does not take
    // it late.
    await settle(100);
    expect(getFocusedID()).toBe('button_ok');
  });
});
