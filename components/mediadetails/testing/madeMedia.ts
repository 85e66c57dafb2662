import {DateUtils} from '@/foundation/core/dates';
import {EntitlementState, Metadata, RecordingType, SeriesType} from '@/foundation/domain';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {ExternalContentObject} from '@/mw/model/media/ExternalContentObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {TitleObject} from '@/mw/model/media/TitleObject';

const hour = DateUtils.msInHour;
const inHours = (hours: number) => new Date(Date.now() + hours * hour);

export function allowedContent(partner?: string): ContentObject {
  const content = new ExternalContentObject(partner ?? 'own', [], EntitlementState.Entitled);
  content.firstAvailability = inHours(-1);
  content.lastAvailability = content.entitlementEnd = inHours(1000);
  if (partner) content.externalLink = {provider: partner, url: `https://${partner}.example`};
  return content;
}

/** One that may be watched. */
export const makeTitle = (id = 'film', fields: Partial<TitleObject> = {}): TitleObject =>
  Object.assign(
    new TitleObject(id, id),
    {entitlementState: EntitlementState.Entitled, contents: [allowedContent()]},
    fields,
  );

export function makeEpisode(
  seasonNumber: number,
  number: number,
  fields: Partial<TitleObject> = {},
): TitleObject {
  const id = `s${seasonNumber}e${number}`;
  const episode = {
    seriesId: 'series',
    seriesName: 'Series',
    seasonId: `s${seasonNumber}`,
    seasonName: '',
    seasonNumber,
    number,
    title: id,
    firstEpisodeOfSeason: false,
  };
  return makeTitle(id, {episode, ...fields});
}

export const makeSeries = (seasons: SeriesObject[] = []): SeriesObject =>
  Object.assign(new SeriesObject('series', 'Series', new Metadata(), SeriesType.Series), {seasons});

export const makeSeason = (number: number): SeriesObject =>
  new SeriesObject(`s${number}`, '', new Metadata(), SeriesType.Season, number);

/** An hour long; `facts` replace what the event would work out. */
export function makeEvent(startsInHours: number, facts: Partial<EventObject> = {}): EventObject {
  const event = new EventObject(
    'event',
    'Event',
    undefined,
    inHours(startsInHours),
    inHours(startsInHours + 1),
    'one',
  );
  for (const [name, value] of Object.entries(facts)) Object.defineProperty(event, name, {value});
  return event;
}

export const makeRecording = (fields: Partial<RecordingObject> = {}): RecordingObject =>
  Object.assign(
    new RecordingObject('recording', RecordingType.Single, ''),
    {contents: [allowedContent()]},
    fields,
  );
