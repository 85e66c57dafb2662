/*
 * Runs the hook against a fake catalog and checks which events it shows as ranges change, answers
 * overtake each other, the screen regains focus or the content is not found. The tests settle
 * promises by hand or inside `act`, so that the state updates are applied before each expectation.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async/createPromise';
import {Error, ErrorType} from '@/foundation/core/errors';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {EventObject} from '@/mw/model/media/EventObject';
import {createAsyncIteratorFromArray, createAsyncIteratorFromPromise} from '@/mw/model/pageIterators';
import {installMw} from '@/testing/installMw';
import {useSportEvents} from './useSportEvents';

const matches = new Component({
  title: 'Matches',
  type: ComponentType.Swimlane,
  dataSource: {type: ComponentDataSourceType.Filter, filters: []},
});

it('shows the events of the latest range, however late an earlier one is answered', async () => {
  const [first, second] = [createPromise<string>(), createPromise<string>()];
  const waiting = [first, second];
  // Each load takes the next promise from `waiting`, so the first range gets `first` and the
  // rerendered one gets `second`.
  async function* getContent() {
    const name = (await waiting.shift()?.promise) ?? '';
    yield [new EventObject(name, name)];
    return [];
  }
  installMw({catalog: {getContent}});
  const hook = renderHook((start: Date) => useSportEvents(matches, {start}), new Date(2030, 0, 1));
  hook.rerender(new Date(2030, 0, 2));
  expect(hook.current.loading).toBe(true);

  // Answered in reverse: the older load ends last and must not replace the newer events.
  await act(async () => second.resolve('latest'));
  await act(async () => first.resolve('overtaken'));
  expect(hook.current).toMatchObject({loading: false, events: [{name: 'latest'}]});
  hook.unmount();
});

it('shows a match at the time to which it was postponed, and ends its wait where there is none', async () => {
  let start = new Date(2030, 0, 1, 18);
  const refused = new Error(ErrorType.HttpNotFound);
  const getContent = vi.fn(() =>
    createAsyncIteratorFromArray([new EventObject('match', 'Match', undefined, start)]),
  );
  installMw({catalog: {getContent}});
  const screen = makeScreen();
  const hook = renderHook((day: Date) => useSportEvents(matches, {start: day}), new Date(2030, 0, 1), screen);
  // An empty `act` gives the first load time to settle.
  await act(async () => {});
  const {events} = hook.current;
  await act(async () => screen.focus());
  // The mock builds a new EventObject on every load, yet `toBe` expects the very same array: equal
  // content must not replace what is shown.
  expect(hook.current.events).toBe(events);
  // The mock reads `start` when it is called, so the next load on focus brings the match at 20:00
  // instead of 18:00.
  start = new Date(2030, 0, 1, 20);
  await act(async () => screen.focus());
  expect(hook.current.events).toMatchObject([{start}]);

  // The rejected promise is created inside the mock, so it does not exist before a load asks for
  // it.
  getContent.mockImplementation(() => createAsyncIteratorFromPromise(Promise.reject(refused)));
  await act(async () => hook.rerender(new Date(2030, 0, 2)));
  expect(hook.current).toEqual({events: [], loading: false});
  hook.unmount();
});
