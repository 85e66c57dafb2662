/*
 * Stands in for a navigator in tests of hooks that ask about focus or navigation state. The
 * returned wrap puts the fake navigation into context, and its listeners share one emitter with
 * focus, blur and changeState, which the test calls to move the screen.
 */
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {act, type ReactNode} from 'react';
import {EventEmitter} from '@/foundation/events';
import {fake} from '@/testing/fake';

/** A screen within a navigator, driven by hand. */
export const makeScreen = (focused = true) => {
  const events = new EventEmitter();
  const navigation = fake<NavigationProp<ParamListBase>>({
    isFocused: () => focused,
    getState: () => ({key: 'stack', index: 1, routeNames: [], routes: [], type: 'stack', stale: false}),
    addListener: (event: string, listener: (payload: never) => void) => {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  });
  const move = (to: boolean) =>
    act(() => {
      // Set before the event goes out, so that a listener that calls isFocused already gets the
      // new answer.
      focused = to;
      events.notify(to ? 'focus' : 'blur');
    });
  const wrap = (children: ReactNode) => <NavigationContext value={navigation}>{children}</NavigationContext>;
  const changeState = (key: string, index: number) => events.notify('state', {data: {state: {key, index}}});
  return {focus: () => move(true), blur: () => move(false), changeState, wrap};
};
