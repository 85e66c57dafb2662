/*
 * Renders the phone results with a single movies tab over a mocked catalogue search, and checks
 * when the tab sends its own request. The mock answers with one title named after the first
 * requested field, so the text on screen tells which request filled the list.
 */
import '@/testing/platforms/phonebrowser';
import {beforeEach, expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {settle} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {expectText, findAll, showScreen} from '@/components/library/testing/showScreen';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {doNothing} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import type {SearchRequest} from '@/mw/bo-proxy/bo/BOAdapter/CatalogueOperations';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {getDefaultSearchSortings} from '@/mw/system/searchSortings';
import {SearchFilterKey} from '../SearchFilterKey';
import {SearchResultsPiccolo} from './SearchResultsPiccolo';

// ResultList renders this popup even with nothing selected, so an empty component takes its place
// here.
vi.mock('@/components/mediadetails/popups/MediaMoreActionsPopup', () => ({
  MediaMoreActionsPopup: () => null,
}));

const search = vi.fn<(request: SearchRequest) => {vod: Promise<MediaObject[]>}>();
beforeEach(() => {
  // The reset also drops the implementation, so the default answer has to be set again after it.
  search.mockReset();
  search.mockImplementation(({fields}) => ({vod: Promise.resolve([makeTitle(`By ${fields?.[0]}`)])}));
  installCatalogue();
  Object.assign(mw.catalog, {search});
  Object.assign(mw.customer, {
    currentProfile: Object.assign(new EventEmitter(), {watchList: [], isOnWatchList: () => false}),
  });
  Object.assign(mw.configuration, {
    searchTabs: ['movies'],
    enabledRelevanceSorting: true,
    showEpisodeTitleInsteadOfSeriesTitle: false,
  });
});

/**
 * Unanswered means no map and searching still true; answered means one title under 'vod'. That
 * title makes the map non-empty, which is what opens the first tab and sends its request.
 */
const results = (searchFilter: SearchFilterKey, isAnswered = true) => (
  <SearchResultsPiccolo
    searchFilter={searchFilter}
    sortings={getDefaultSearchSortings()}
    searchPhrase="night"
    searching={!isAnswered}
    searchResultMap={isAnswered ? new Map([['vod', [makeTitle()]]]) : undefined}
    onSortingSelected={doNothing}
    onBack={doNothing}
  />
);

it('fills its only tab unasked, and anew for another field', async () => {
  const {render} = await showScreen(results(SearchFilterKey.Title));
  await expectText('By title');
  // Going through the unanswered state turns hasResults off and on again, and that change opens
  // the tab a second time. Hence two calls in all, one for each field.
  await render(results(SearchFilterKey.Description, false));
  await render(results(SearchFilterKey.Description));
  await expectText('By description');
  expect(search).toHaveBeenCalledTimes(2);
});

it('goes on waiting when its own request has failed, until that is asked again', async () => {
  // Only the first call is rejected; a later one gets the default answer from beforeEach.
  search.mockImplementationOnce(() => ({vod: Promise.reject(new TypeError('down'))}));
  await showScreen(results(SearchFilterKey.Title));
  await waitFor(() => expect(search).toHaveBeenCalledOnce());
  await settle();
  // The failed request leaves the list empty and the spinner up; it goes once a title has arrived.
  expect(findAll('activity_indicator')).toHaveLength(1);
  await expectText('By title');
  expect(findAll('activity_indicator')).toEqual([]);
});
