/*
 * Renders the row with a stubbed catalogue and checks which heading wins: the title that the
 * catalogue gives for the filter, or the component's own when there is none.
 */
import '@/testing/platforms/stbbrowser';
import {expect, it, vi} from 'vitest';
import {ParentalLock} from '@/components/banners/testing/ParentalLock';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {readPage, show} from '@/components/login/testing/dialogs';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {SwimlaneBasedStackRow} from './SwimlaneBasedStackRow';

// Keeps the player out of the test: presses do nothing and the launcher draws nothing.
vi.mock(import('./useDirectPlayback'), () => ({
  useDirectPlaybackPress: () => ({playOrFallBack: vi.fn(), renderPlayerLauncherComponent: () => <></>}),
}));

vi.mock(import('@/components/kit/data/useMetaEventsEmitter'), async () => {
  const {MetaEventsEmitter} = await import('@/components/kit/data/MetaEventsEmitter');
  // Created once, outside the hook, so that each call of the hook returns the same emitter.
  const emitter = new MetaEventsEmitter();
  return {useMetaEventsEmitter: () => emitter};
});

const filter = {
  value: SpecialFilter.RecommendationsForWatchedMovie,
  cacheTimeInMinutes: 0,
  isPersonal: true,
  isSpecial: true,
};
/**
 * Its title is the heading that the second case expects.
 */
const component = new Component({
  title: 'For you',
  type: ComponentType.Swimlane,
  dataSource: {type: ComponentDataSourceType.Filter, filters: [filter]},
  settings: {itemsLimit: 20},
});

it.each([
  ['Because you watched Orbit Nine', /because you watched orbit nine/i],
  ['', /for you/i],
])('given the title "%s" by the back office is headed %s', async (title, header) => {
  installCatalogue();
  const getSwimlaneDynamicTitle = vi.fn(() => title);
  // Ends after one title, so that the row has data and asks for its heading.
  const next = async () => ({value: [new TitleObject('night', 'A Dark Night')], done: true});
  Object.assign(mw.catalog, {getContent: () => ({next}), getSwimlaneDynamicTitle});
  await show(
    <ParentalLock isLocked={false}>
      <SwimlaneBasedStackRow component={component} />
    </ParentalLock>,
  );
  // Comes before the check of the page. The component's own title can show before the catalogue is
  // asked, and the second case would then pass too early.
  await vi.waitFor(() => expect(getSwimlaneDynamicTitle).toHaveBeenCalled());
  await expect.poll(readPage).toMatch(header);
});
