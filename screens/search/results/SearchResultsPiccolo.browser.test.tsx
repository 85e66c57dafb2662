import {expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {expectText, showScreen} from '@/components/library/testing/showScreen';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {doNothing} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import type {SearchRequest} from '@/mw/bo-proxy/bo/BOAdapter/CatalogueOperations';
import {mw} from '@/mw/mw';
import {getDefaultSearchSortings} from '@/mw/system/searchSortings';
import {SearchFilterKey} from '../SearchFilterKey';
import {SearchResultsPiccolo} from './SearchResultsPiccolo';

vi.mock(import('@/foundation/platform/platformSetting'), () => ({platformSetting: 'phonebrowser'}));

vi.mock('@/components/mediadetails/popups/MediaMoreActionsPopup', () => ({
  MediaMoreActionsPopup: () => null,
}));

it('fills its only tab unasked, and anew for another field', async () => {
  installCatalogue();
  const search = vi.fn(({fields}: SearchRequest) => ({
    vod: Promise.resolve([makeTitle(`By ${fields?.[0]}`)]),
  }));
  Object.assign(mw.catalog, {search});
  Object.assign(mw.customer, {
    currentProfile: Object.assign(new EventEmitter(), {watchList: [], isOnWatchList: () => false}),
  });
  Object.assign(mw.configuration, {
    searchTabs: ['movies'],
    enabledRelevanceSorting: true,
    showEpisodeTitleInsteadOfSeriesTitle: false,
  });
  const sortings = getDefaultSearchSortings();
  const results = (searchFilter: SearchFilterKey, isAnswered = true) => (
    <SearchResultsPiccolo
      {...{searchFilter, sortings}}
      searchPhrase="night"
      searching={!isAnswered}
      searchResultMap={isAnswered ? new Map([['vod', [makeTitle()]]]) : undefined}
      onSortingSelected={doNothing}
      onBack={doNothing}
    />
  );

  const {render} = await showScreen(results(SearchFilterKey.Title));
  await expectText('By title');
  await render(results(SearchFilterKey.Description, false));
  await render(results(SearchFilterKey.Description));
  await expectText('By description');
  expect(search).toHaveBeenCalledTimes(2);
});
