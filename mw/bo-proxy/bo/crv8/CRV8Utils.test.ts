import {expect, it} from 'vitest';
import {ContentQueryFlags, Metadata, SortEpgBy, SortVodBy, TitleType} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {CRV8Utils} from './CRV8Utils';

const title = (duration: number) =>
  new TitleObject('t', '', TitleType.VOD, Object.assign(new Metadata(), {duration}));
const event = new EventObject('e', '', new TitleObject(), new Date(0), new Date(3_600_000));

it.each([
  [title(100), 90, false],
  [title(100), 90.5, true],
  [title(0), 1, false],
  [event, 3240, true],
  [event, 3239, false],
  [new ChannelObject('c', '', '', 1), 9999, false],
])('%s at %d s is viewed completely: %s', (media, position, viewed) => {
  CRV8Utils.setBookmark(media, position);
  expect([media.bookmark, media.isViewedCompletely]).toEqual([position, viewed]);
});

it.each([
  [undefined, -1],
  [{}, -1],
  [{progress: '5'}, -1],
  [{progress: 0}, 0],
])('%j holds the position %d', (json, position) => expect(CRV8Utils.bookmarkFromJson(json)).toBe(position));

it.each([
  [{type: SortVodBy.title, ascending: true}, {sort: 'title-asc'}],
  [{type: SortEpgBy.airingTime, ascending: false}, {sort: 'startTime-desc'}],
  [{type: SortVodBy.default, ascending: false}, {sort: 'releaseYear-desc'}],
  [{type: SortEpgBy.relevance, ascending: true}, {}],
  [undefined, {}],
])('sorts %j by %j', (option, parameters) => expect(CRV8Utils.sortQueryParams(option)).toEqual(parameters));

it.each([
  [['description', 'title'], {profile: 'onlyTitle'}],
  [['description', 'castAndCrew'], {profile: 'castAndCrew'}],
  [['description'], {profile: 'synopsis'}],
  [[], {}],
  [undefined, {}],
])('searches %j by %j', (fields, parameters) =>
  expect(CRV8Utils.searchProfileQueryParams(fields)).toEqual(parameters),
);

it.each([
  [0, 20, 1],
  [19, 20, 1],
  [20, 20, 2],
  [0, 1, 1],
  [5, 0, 1],
])('offset %d stands on a page of %d: number %d', (offset, limit, page) =>
  expect(CRV8Utils.offsetToFixedPaging(offset, limit)).toEqual({page, limit}),
);

it('asks for the fields that a listing needs', () => {
  const fields = CRV8Utils.getCatalogueSearchFieldsParam();
  expect(fields).toBe(
    'assetType,duration,externalResources,number,parentalRatings,relations,releaseYear,taxonomyTerms,title,uid,' +
      'startTime,endTime,isTimeshiftEnabled,TSTVAvailabilityEnd,countryOfEvent,languageOfEvent',
  );
  expect(CRV8Utils.getCatalogueSearchFieldsParam(ContentQueryFlags.IsRadio)).toBe(`${fields},isRadio`);
});

it.each([
  [0.05, false],
  [0.051, true],
  [0.95, true],
  [0.951, false],
])('progress %d belongs to continue watching: %s', (progress, belongs) =>
  expect(CRV8Utils.continueWatchingProgressFilter(progress)).toBe(belongs),
);
