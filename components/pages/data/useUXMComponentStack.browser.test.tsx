/*
 * Checks how the hook behaves over time: which answer wins when links change quickly, what stays
 * on show when a request fails, when the page is read again and when a retry is offered. Each test
 * installs its own getPage and lets promises or fake time settle inside act, so that state updates
 * are applied before the expectations run.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async/createPromise';
import {DateUtils} from '@/foundation/core/dates';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {LinkType, type CMSLink} from '@/mw/cms/model/CMSLink';
import {Component, ComponentDataSourceType, ComponentGroup, ComponentType} from '@/mw/cms/model/Component';
import {Page} from '@/mw/cms/model/Page';
import {installMw} from '@/testing/installMw';
import {useUXMComponentStack} from './useUXMComponentStack';

const linkTo = (slug: string): CMSLink => ({type: LinkType.PAGE, slug});
const home = linkTo('home');
const pageOf = (title: string) => {
  const row = new Component({
    title,
    type: ComponentType.Swimlane,
    dataSource: {type: ComponentDataSourceType.None},
  });
  return new Page(title, title, '', '', [new ComponentGroup('', [row])]);
};

it('shows the page of the latest link, and keeps it when the next one fails', async () => {
  const answers = [createPromise<Page>(), createPromise<Page>(), createPromise<Page>()];
  // The slug is the index into answers, so each link waits for its own promise.
  installMw({
    cms: {getPage: async ({slug}: CMSLink) => (await answers[Number(slug)]?.promise) ?? pageOf('')},
  });
  const hook = renderHook((link: CMSLink) => useUXMComponentStack({tag: 'test', link}), linkTo('0'));
  const shown = () => [hook.current.fetching, hook.current.components[0]?.title];

  hook.rerender(linkTo('1'));
  await act(async () => answers[1]?.resolve(pageOf('new')));
  // The older request is answered last and must not replace the newer page.
  await act(async () => answers[0]?.resolve(pageOf('old')));
  expect(shown()).toEqual([false, 'new']);

  hook.rerender(linkTo('2'));
  expect(shown()).toEqual([true, 'new']);
  await act(async () => answers[2]?.reject(new Error('down')));
  expect(shown()).toEqual([false, 'new']);
  hook.unmount();
});

it('reads the page anew once a day, and draws it anew only if it has changed', async () => {
  vi.useFakeTimers({toFake: ['Date', 'setTimeout', 'clearTimeout']});
  const getPage = vi.fn(async () => pageOf('home'));
  installMw({cms: {getPage}});
  const hook = renderHook(() => useUXMComponentStack({tag: 'test', link: home}), undefined);
  // One second more than the maximum age, so that the limit has surely passed.
  const waitADay = () => act(() => vi.advanceTimersByTimeAsync(DateUtils.msInDay + 1000));
  // Nothing to do here but let the first request settle.
  await act(async () => {});
  const {components} = hook.current;
  await waitADay();
  // getPage builds a new Page each time, so the same components array shows that the equal second
  // answer was discarded.
  expect([getPage.mock.calls.length, hook.current.components === components]).toEqual([2, true]);
  getPage.mockResolvedValue(pageOf('new'));
  await waitADay();
  expect(hook.current.components[0]?.title).toBe('new');
  hook.unmount();
  vi.useRealTimers();
});

it('offers another try only while a failure leaves nothing to show', async () => {
  // Only the first call fails; the retry gets the page.
  const getPage = vi.fn(async () => pageOf('home')).mockRejectedValueOnce(new Error('down'));
  installMw({cms: {getPage}});
  const hook = renderHook((link: CMSLink) => useUXMComponentStack({tag: 'test', link}), linkTo('home'));
  expect(hook.current.retry).toBeUndefined();
  await act(async () => {});
  expect(hook.current).toMatchObject({fetching: false, components: []});

  await act(async () => hook.current.retry?.());
  expect(hook.current).toMatchObject({fetching: false, components: [{title: 'home'}], retry: undefined});
  hook.unmount();
});
