import {
  NavigationContext,
  NavigationRouteContext,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {expect, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {EventEmitter} from '@/foundation/events';
import {fake} from '@/testing/fake';

export const findAll = (testID: string, within: ParentNode = document): HTMLElement[] => [
  ...within.querySelectorAll<HTMLElement>(`[data-testid="${testID}"]`),
];

/** The last one of that id, which is the dialog's where one is open. */
/** As soon as it can be pressed. */
export async function tap(testID: string): Promise<void> {
  const find = () => findAll(testID).findLast(({ariaDisabled}) => ariaDisabled !== 'true');
  await waitFor(() => expect(find(), testID).toBeDefined());
  find()?.click();
}

export const expectText = (text: string) => waitFor(() => expect(document.body.textContent).toContain(text));

/** Draws a screen in front of its stack; the test may cover it and come back. */
export async function showScreen(screen: ReactNode, params: object = {}) {
  const events = new EventEmitter<Record<string, void>>();
  const route = {key: 'screen', name: 'screen', params};
  let isFocused = true;
  const calls = {navigate: vi.fn(), dispatch: vi.fn(), goBack: vi.fn(), setParams: vi.fn()};
  const members: object = {
    ...calls,
    isFocused: () => isFocused,
    getParent: () => undefined,
    getState: () => ({key: 'stack', type: 'stack', index: 0, routes: [route]}),
    addListener: (event: string, listener: () => void) => {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  };
  const navigation = fake<NavigationProp<ParamListBase>>(members);
  const view = await mount(null);
  const render = (content: ReactNode) =>
    view.render(
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>
          <DialogPage>
            <View style={{width: window.innerWidth, height: window.innerHeight}}>{content}</View>
          </DialogPage>
        </NavigationRouteContext>
      </NavigationContext>,
    );
  onTestFinished(view.unmount);
  await render(screen);
  const setFocused = (next: boolean) => {
    isFocused = next;
    events.notify(next ? 'focus' : 'blur');
    return render(screen);
  };
  return {...calls, setFocused, render};
}
