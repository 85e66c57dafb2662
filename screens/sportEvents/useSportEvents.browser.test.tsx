import {act} from 'react';
import {expect, it} from 'vitest';
import {createPromise} from '@/foundation/core/async/createPromise';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {EventObject} from '@/mw/model/media/EventObject';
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
  async function* getContent() {
    const name = (await waiting.shift()?.promise) ?? '';
    yield [new EventObject(name, name)];
    return [];
  }
  installMw({catalog: {getContent}});
  const hook = renderHook((start: Date) => useSportEvents(matches, {start}), new Date(2030, 0, 1));
  hook.rerender(new Date(2030, 0, 2));
  expect(hook.current.loading).toBe(true);

  await act(async () => second.resolve('latest'));
  await act(async () => first.resolve('overtaken'));
  expect(hook.current).toMatchObject({loading: false, events: [{name: 'latest'}]});
  hook.unmount();
});
