/*
 * Drives dialogs by remote-control keys and checks who holds the focus, who gets the Back key and
 * in which order the callbacks run. A case mounts its tree into the shared `view`, presses keys
 * and waits for the focus to move; the hook after it unmounts that view, so a case has to assign
 * it. A Back listener added before the mount stands for the screen below, and its call count tells
 * whether a dialog let the key through. Navigation is played by fakes whose events the cases fire
 * themselves.
 */
import '@/testing/platforms/stbbrowser';
import {
  NavigationContainerRefContext,
  NavigationContext,
  type NavigationContainerRef,
  type NavigationProp,
  type NavigationState,
  type ParamListBase,
} from '@react-navigation/native';
import {useState} from 'react';
import {View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ZelvoButton} from '@/components/kit/buttons';
import {Dialogs, dialogs} from '@/components/catalogue/Dialogs';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {PortalLayerPriority} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {EventEmitter} from '@/foundation/events';
import {ZelvoBackHandler} from '@/foundation/nativeActions';
import {fake} from '@/testing/fake';
import {Modal, Popup, PopupAction, popupDefaultActions, popupReversedActions, type PopupProps} from '.';
import {DialogPage} from './testing/DialogPage';
import {waitFor} from './testing/waitFor';
import {OutlivesPagesContext} from './useOnPageLeft';

let view: Awaited<ReturnType<typeof mount>>;
/**
 * Counts the Back presses that get past the dialogs. It outlives a single case, so its calls are
 * cleared before the next one.
 */
const onBackBelow = vi.fn(() => true);
let subscription: {remove: () => void};

beforeEach(() => {
  installCatalogue();
  onBackBelow.mockClear();
  subscription = ZelvoBackHandler.addEventListener('hardwareBackPress', onBackBelow);
});
afterEach(async () => {
  subscription.remove();
  await view.unmount();
});

/**
 * `closest` also matches the element it starts from, so focus on the modal itself counts as
 * inside. With the focus on the body there is no match and the answer is false.
 */
const isInDialog = () => document.activeElement?.closest('[data-testid=modal]') !== null;

it.each(dialogs)('%s takes the focus, keeps it, closes by Back and gives it back', async dialog => {
  view = await mount(<Dialogs />);
  // Walks down the catalogue to the button of this dialog. The loop has no other end, so a name in
  // `dialogs` needs a button with the lower-cased name in its test ID that ArrowDown can reach.
  while (getFocusedID() !== `button_${dialog.toLowerCase()}`) press('ArrowDown');
  const opener = document.activeElement;

  press('Enter');
  await waitFor(() => expect(isInDialog()).toBe(true));
  // Pressing up and down twice pushes against the edges of the dialog. The check follows directly
  // on the key, so even a short escape of the focus fails the test.
  for (const key of ['ArrowUp', 'ArrowUp', 'ArrowLeft', 'ArrowRight', 'ArrowDown', 'ArrowDown']) {
    press(key);
    expect(isInDialog()).toBe(true);
  }
  // Compares the element itself, not its ID: the focus has to return to the very node that opened
  // the dialog.
  press('Escape');
  await waitFor(() => expect(document.activeElement).toBe(opener));
  expect(isInDialog()).toBe(false);
  expect(onBackBelow).not.toHaveBeenCalled();
});

describe('Back', () => {
  const {ModalRegular, ModalHigh} = PortalLayerPriority;
  // Names in the order of closing, shared by the cases below. The array is emptied in place before
  // a case, since `Dialog` holds on to this one.
  const closed: string[] = [];
  const Dialog = ({
    name,
    ...props
  }: {
    name: string;
    layerPriority?: PortalLayerPriority;
    isKept?: boolean;
  }) => {
    const [visible, setVisible] = useState(true);
    const close = () => {
      closed.push(name);
      setVisible(false);
    };
    return (
      <Modal {...props} visible={visible} preventClosingOnBack={props.isKept} onClose={close}>
        <ZelvoButton text={name} />
      </Modal>
    );
  };
  beforeEach(() => void closed.splice(0));

  it('closes the newest dialog of the highest priority', async () => {
    const names = ['first', 'urgent', 'second'];
    const draw = (count: number) => (
      <DialogPage>
        {names.slice(0, count).map(name => (
          <Dialog key={name} name={name} layerPriority={name === 'urgent' ? ModalHigh : ModalRegular} />
        ))}
      </DialogPage>
    );
    view = await mount(draw(1));
    // Adds the dialogs one render at a time, so that their order of opening is certain: first,
    // urgent, second.
    for (const count of [2, 3]) await view.render(draw(count));
    // The urgent dialog goes first for its higher priority although it is not the newest. Among
    // the two regular ones, "second" was opened later and precedes "first".
    for (const name of ['urgent', 'second', 'first']) {
      // The next key must wait until the focus has arrived in the dialog that is now on top.
      await waitFor(() => expect(getFocusedID()).toBe(`button_${name}`));
      press('Escape');
      expect(closed.at(-1)).toBe(name);
    }
    await waitFor(() => expect(isInDialog()).toBe(false));
    press('Escape');
    // One call proves both halves: the three earlier presses stayed with the dialogs, and the
    // fourth came through once none was left.
    expect(onBackBelow).toHaveBeenCalledTimes(1);
  });

  it('goes to the screen below a dialog that it must not close', async () => {
    view = await mount(
      <DialogPage>
        <Dialog isKept name="kept" />
      </DialogPage>,
    );
    press('Escape');
    // The dialog neither closes nor swallows the key: no name is recorded, and the listener below
    // is called once.
    expect([closed, onBackBelow.mock.calls.length]).toEqual([[], 1]);
  });
});

it('a dialog asks to close when its screen leaves, and is gone with it', async () => {
  const events = new EventEmitter();
  let isFocused = true;
  // Reads the variable at the time of the call, so the answer changes with the events. As in the
  // real one, `addListener` returns the function that unsubscribes.
  const navigation = fake<NavigationProp<ParamListBase>>({
    isFocused: () => isFocused,
    addListener: (event: string, listener: (payload: never) => void) => {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  });
  const onClose = vi.fn();
  view = await mount(
    <DialogPage>
      <NavigationContext value={navigation}>
        <Modal visible onClose={onClose}>
          <ZelvoButton text="inside" />
        </Modal>
      </NavigationContext>
    </DialogPage>,
  );
  // `visible` stays true throughout. Blur asks to close once and takes the contents out of focus;
  // the return of the screen brings them back without a second request, so the count stays at 1.
  for (const [event, calls] of [
    ['blur', 1],
    ['focus', 1],
  ] as const) {
    // Has to change before the event is sent, so that a listener asking `isFocused` gets the new
    // answer.
    isFocused = event === 'focus';
    events.notify(event);
    await waitFor(() => expect(getFocusedID()).toBe(isFocused ? 'button_inside' : undefined));
    expect(onClose).toHaveBeenCalledTimes(calls);
  }
});

// A page is its path of route keys, the outermost first. Leaving "home details" for "home player"
// differs at the second key and for "epg" at the first, so both ask to close. From "home" to "home
// details" the recorded part is unchanged, which counts as the same page.
it.each([
  ['home details', 'home player', 1],
  ['home details', 'epg', 1],
  ['home details', 'home details', 0],
  ['home', 'home details', 0],
])('a dialog over %s is asked to close over %s: %i', async (before, after, calls) => {
  // Nests one navigator per word: "home details" becomes a route "home" whose state holds the
  // route "details". The recursion ends when no word is left.
  const toState = ([key = '', ...below]: string[]): NavigationState =>
    fake<NavigationState>({index: 0, routes: [{key, name: key, ...(below[0] && {state: toState(below)})}]});
  const changes = new EventEmitter();
  let page = before;
  const container = fake<NavigationContainerRef<ParamListBase>>({
    getRootState: () => toState(page.split(' ')),
    addListener: (event: string, listener: (payload: never) => void) => {
      changes.on(event, listener);
      return () => changes.off(event, listener);
    },
  });
  const onClose = vi.fn();
  const onOutliving = vi.fn();
  view = await mount(
    <NavigationContainerRefContext value={container}>
      <DialogPage>
        <Modal visible onClose={onClose} />
        <OutlivesPagesContext value>
          <Modal visible onClose={onOutliving} />
        </OutlivesPagesContext>
      </DialogPage>
    </NavigationContainerRefContext>,
  );
  // The state is read when the listener runs, so the page must change before the event. The
  // starting page was recorded during the mount.
  page = after;
  changes.notify('state');
  // The request to close comes with a delay; without this pause, the expected zeros would prove
  // nothing.
  await settle();
  expect([onClose.mock.calls.length, onOutliving.mock.calls.length]).toEqual([calls, 0]);
});

describe('a popup', () => {
  const open = async (props: Omit<PopupProps, 'visible'>) => {
    view = await mount(
      <DialogPage>
        <Popup {...props} visible />
      </DialogPage>,
    );
    await waitFor(() => expect(isInDialog()).toBe(true));
  };

  it.each<[string, Omit<PopupProps, 'visible'>, string]>([
    ['its content', {}, 'button_content'],
    ['the first button', {menuHasPreferredFocus: true}, 'button_cancel'],
    ['the positive one', {menuHasPreferredFocus: true, focusPositiveAction: true}, 'button_ok'],
    ['the first of reversed ones', {menuHasPreferredFocus: true, actions: popupReversedActions}, 'button_ok'],
  ])('is entered on %s', async (_name, props, id) => {
    // The props of the case come after the default actions, so that the case with reversed ones
    // can override them.
    await open({actions: popupDefaultActions, ...props, children: <ZelvoButton text="content" />});
    expect(getFocusedID()).toBe(id);
  });

  it('without anything to focus has the Back key all the same, and gives the focus back', async () => {
    const onClose = vi.fn();
    const onPress = vi.fn();
    const draw = (visible: boolean) => (
      <DialogPage>
        <ZelvoButton text="first" onPress={onPress} />
        <ZelvoButton text="opener" onPress={onPress} />
        <Popup visible={visible} actions={[]} title="Wait" onClose={onClose} />
      </DialogPage>
    );
    view = await mount(draw(false));
    // Moves to the second button, so that a focus merely reset to the first one would not pass for
    // a focus given back.
    press('ArrowDown');
    await view.render(draw(true));
    // For half a second the focus waits for what may still come.
    await settle(600);
    // If these keys reached the page, ArrowUp would move to "first" and Enter would press it. Zero
    // presses and one close show that the empty popup holds the keys.
    press('ArrowUp');
    press('Enter');
    press('Escape');
    expect([onPress.mock.calls.length, onClose.mock.calls.length]).toEqual([0, 1]);
    await view.render(draw(false));
    await waitFor(() => expect(getFocusedID()).toBe('button_opener'));
  });

  it('scrolls by arrows what holds nothing to focus', async () => {
    const children = <View style={{height: 3000}} testID="text" />;
    await open({scrollable: true, children});
    // NaN is not less than anything, so a missing text cannot pass for a scrolled one.
    const getTop = () => document.querySelector('[data-testid=text]')?.getBoundingClientRect().top ?? NaN;
    const top = getTop();
    press('ArrowDown');
    // An arrow scrolls by 0.4 of the screen height, which exceeds 300 on a screen higher than 750.
    await waitFor(() => expect(getTop()).toBeLessThan(top - 300));
    press('ArrowUp');
    await waitFor(() => expect(getTop()).toBe(top));
    expect(getFocusedID()).toBe('button_cancel');
  });

  it('first closes, then acts', async () => {
    const calls: string[] = [];
    const log = (name: string) => () => void calls.push(name);
    const onClose = log('close');
    await open({
      actions: [PopupAction.NEUTRAL, PopupAction.NEGATIVE, PopupAction.POSITIVE],
      onClose,
      onNegative: log('negative'),
      onPositive: onClose,
      onModalClose: log('modal'),
      menuHasPreferredFocus: true,
      menuButtonDisabled: [false, false],
    });
    // The neutral action has no label and so no button: ArrowLeft and Enter press the negative
    // one, ArrowRight and Enter the positive one. The popup stays visible after them, which lets
    // one case try three endings.
    for (const key of ['ArrowLeft', 'Enter', 'ArrowRight', 'Enter', 'Escape']) press(key);
    // The negative button gives "close", "negative". The positive one gives a single "close",
    // because its handler is the same function as `onClose`. Escape adds "close", "modal".
    expect(calls).toEqual(['close', 'negative', 'close', 'close', 'modal']);
  });
});
