/*
 * Fetches the programme names and films that the library shows. Nothing is cached, and failures
 * are left to the caller.
 */
import {isTitle} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const filmsShown = 8;

/** The name of the programme of each channel. */
export async function loadNowOn(channels: ChannelObject[]): Promise<ReadonlyMap<string, string>> {
  // One instant serves as both start and end, which asks for what is on right now.
  const now = new Date();
  const guide = await mw.catalog.getEPG({channels, startTime: now, endTime: now});
  // An empty programme list gives an empty name.
  return new Map(Array.from(guide, ([channelId, [event]]) => [channelId, event?.name ?? '']));
}

/** The first films of the operator's home page. */
export async function loadFilms(): Promise<MediaObject[]> {
  const menu = await mw.cms.getMainMenu();
  const link = menu.items.find(item => item.screen === 'home')?.link;
  if (!link) return [];
  const page = await mw.cms.getPage(link);
  const rows = page.componentGroup.flatMap(({components}) => components);
  // Rows are tried in page order, one request at a time, until one holds a title. If 3 of its 8
  // items are titles, just those 3 are returned.
  for (const {dataSource} of rows) {
    if (!('filters' in dataSource)) continue;
    const {value: media} = await mw.catalog.getContent(dataSource.filters, {pageSize: filmsShown}).next();
    const films = media.filter(item => isTitle(item));
    if (films.length > 0) return films;
  }
  return [];
}
