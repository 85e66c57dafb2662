/*
 * Answers a search that the operating system starts with what the catalogue finds. The phrase goes
 * to the catalogue, the lists are sorted in the default orders, and the answer goes back to the
 * device under the id of the request. A null answer stands for a search that failed or could not
 * run, an empty object for one that found nothing to show.
 */
import {Log} from '@/foundation/core/log';
import {NativeSystemModule, type CatalogSearchAnswer, type SystemSearchRequest} from '@/foundation/device';
import {SearchSource} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {getDefaultSearchSortings, sortEpgSearchResults, sortSearchResults} from './searchSortings';

const TAG = 'SystemSearch';

/** What the application finds for the phrase, of the kinds that its search tabs show. */
async function findForSystem(phrase: string): Promise<CatalogSearchAnswer> {
  const search = mw.catalog.search({
    phrase,
    sources: [SearchSource.Channel, SearchSource.EpgSummary, SearchSource.Vod],
  });
  // Waits for all kinds together: one rejection fails the whole search. A kind that is undefined
  // passes through as undefined.
  const [channel, vod, epgSummary, epgPvr] = await Promise.all([
    search.channel,
    search.vod,
    search.epgSummary,
    search.epgPvr,
  ]);
  const sortings = getDefaultSearchSortings();
  const answer: CatalogSearchAnswer = {};
  for (const tab of mw.configuration.searchTabs) {
    switch (tab) {
      case 'channels':
        // Empty lists are left out, so a key in the answer means at least one result.
        if (channel?.length) answer.channel = sortSearchResults(channel, sortings.channel);
        break;
      case 'movies':
        if (vod?.length) answer.vod = sortSearchResults(vod, sortings.vod);
        break;
      case 'tv':
        if (epgSummary?.length) answer.epgNow = sortEpgSearchResults(epgSummary, sortings.epg);
        if (epgPvr?.length) answer.epgPvr = sortEpgSearchResults(epgPvr, sortings.epg);
        break;
      default:
        Log.error(TAG, `SearchTab of type ${tab} does not exist`);
    }
  }
  return answer;
}

/** Answers a search of the operating system exactly once; with nothing when the application cannot search yet. */
export async function SystemSearch(request: SystemSearchRequest | null | undefined): Promise<void> {
  // Without a request there is no id to answer to.
  if (!request) return;
  let answer: CatalogSearchAnswer | null = null;
  if (mw.isInitialized) {
    try {
      answer = await findForSystem(request.searchTerm);
    } catch (error) {
      Log.error(TAG, 'Error onSearch', error);
    }
  }
  // Kept apart from the search, so that a failed search is still answered, with null. A failed
  // sending is logged and not repeated.
  try {
    await NativeSystemModule.sendSearchResult(answer, request.id);
  } catch (error) {
    Log.error(TAG, 'The search result could not be sent', error);
  }
}
