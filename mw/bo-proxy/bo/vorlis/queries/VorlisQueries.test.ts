/*
 * Checks the exact text that the query builders compose, and the errors they throw when a request
 * can't be built. Before each test the clock is frozen and an adapter and a server description are
 * installed, since the builders read all three. Filters are compared as strings, whole requests by
 * the options and arguments parsed from their XML body. No request is sent.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {xmlUtils} from '@/foundation/core/xml';
import {
  PVRRecordingScope,
  PVRSeriesScopeUpdateType,
  RecordingStatus,
  RecordingType,
  SortRecordingsBy,
} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {PCType} from '@/mw/parentalControl/PCType';
import {Filters} from '../language/Filters';
import type {RequestRecord} from '../language/QueryDescription';
import {EventMapper} from '../mappers/EventMapper';
import {describeServer, installAdapter} from '../testing/standIns';
import {VorlisQueries as Queries} from './VorlisQueries';

/** Each as "name=text", in the order of the document. */
const listed = (tag: string, key: string) => (request: RequestRecord) =>
  [...xmlUtils.parseXmlString(request.body ?? '').getElementsByTagName(tag)].map(
    element => `${element.getAttribute(key)}=${element.textContent}`,
  );
const optionsOf = listed('Option', 'type');
const argumentsOf = listed('Argument', 'name');

/**
 * Takes a local hour and gives it in UTC without milliseconds, the form in which the filters carry
 * times. On a machine set to UTC, 10 becomes 2030-01-15T10:00:00Z.
 */
const at = (hour: number) => new Date(2030, 0, 15, hour).toISOString().replace('.000', '');
/**
 * The title lies in series s1, whose parent is s. The two levels show which one a query picks: the
 * recordings filter below expects s.
 */
const episode = () =>
  EventMapper.fromJSON({
    id: 'e1',
    Titles: {Title: {SeriesCollection: {Series: {id: 's1', ParentSeriesCollection: {Series: {id: 's'}}}}}},
  });

beforeEach(() => {
  // Nearly 10:43, so that rounding shows. Filters for the current hour must say 10 and 11, and the
  // event filter reaches 12 hours past the start of the hour, to 22.
  vi.setSystemTime(new Date(2030, 0, 15, 10, 42, 59, 999));
  installAdapter({isChild: true, lineup: ['1', '2']});
  // Events get SetBookmark but not the personal variant, the only one that setBookmark accepts for
  // them. The refusal for an event further down depends on this.
  describeServer({Series: {actions: 'Record'}, Event: {actions: 'SetBookmark'}});
});
// Gives the real clock back, so the frozen time doesn't leak out of a test.
afterEach(() => void vi.useRealTimers());

// The builders are wrapped in functions because the table is evaluated before beforeEach has run.
// The expected times can be computed at once, as they name their date and don't read the clock.
it.each([
  [
    () => Queries.contentFilter(),
    `FirstAvailability<${at(10)}&&LastAvailability>${at(11)}&&ProductCount>0&&isViewableOnCpe==true&&isAdult==false`,
  ],
  [
    () => Queries.eventFilter(['1', '2']),
    `AvailabilityStart<${at(22)}&&(TstvContents>0||AvailabilityEnd>${at(10)})&&(ChannelId==1||ChannelId==2)`,
  ],
  [
    () => Queries.titlesOrEventsFilter('notSeen'),
    '((Contents>0&&isFeature==true&&EventCount==0)||Events>0)&&IsPersonallyViewedCompletely==false&&isAdult==false&&((isnull(Ratings))||!(Ratings.InferredMinimumAge>=18))',
  ],
  [
    () => Queries.channelsFilter(),
    'LogicalChannelNumber>=0&&Products>0&&isViewableOnCpe==true&&isAdult==false',
  ],
  [
    () => Queries.basicCategoryFilter(),
    '((CustomProperties.href==IsPersonal&&CustomProperties==True)||((Titles>0||SeriesCollection>0||ChildCategoryCount>0)))&&isAdult==false',
  ],
  [() => Queries.categoryChannelsFilter(['unknown']), `isAdult==false&&${Filters.isNotVirtualChannel}`],
  [
    () => Queries.prepareSearchProperty({phrase: ' tom & (jerry) ', fields: ['title']}),
    'Name:(tom AND jerry*) OR OriginalName:(tom AND jerry*)',
  ],
  [
    () => Queries.preparePhraseSearchProperty({phrase: 'tom & jerry', fields: ['title']}),
    '(Name,OriginalName):tom & jerry',
  ],
  [
    () => Queries.mediaRecordingsFilter({media: episode()}),
    '(EventId=="e1"&&Type!=Series)||(SeriesId=="s"&&Type==Series)',
  ],
  [
    () =>
      Queries.getRecordingsSorting({
        sortBy: {type: SortRecordingsBy.start, ascending: false},
        status: RecordingStatus.Scheduled,
      }),
    '~StartTime,~NextScheduledStartTime',
  ],
])('composes %#: %s', (compose, text) => {
  expect(compose()).toBe(text);
});

it('lets no operator dangle where a clause is empty', () => {
  // The only rating of X is for adults, so X contributes no clause at all. A keeps G and loses R.
  // The expected filter must therefore hold the G clause alone, with no operator left over from X.
  const SupportedPCRatings = [
    {authority: 'X', ratings: ['18'], adultOnlyRatings: ['18']},
    {authority: 'A', ratings: ['G', 'R'], adultOnlyRatings: ['R']},
  ];
  installAdapter({
    isChild: true,
    configuration: {ParentalControl: {PCPolicy: PCType.RatingsBased, SupportedPCRatings}},
  });
  expect(Queries.getPCPolicyAdultFilters()).toEqual([
    '((isnull(Ratings))||([Ratings.authority=="A"&&Ratings.Value=="G"]))',
  ]);
  // The subscription clause is empty in this setup, so the filter has to end after the second time
  // without a trailing operator.
  expect(Queries.tstvContentsSubquery()).toMatchObject({
    Products: {filter: `RelationAvailabilityStart<${at(10)}&&RelationAvailabilityEnd>${at(11)}`},
  });
});

it('keeps adult titles out of every alternative of the search among recordings', () => {
  // The adult clause stands outside the brackets around both names. Inside them it would bind to
  // the original name only, and a match on the name would let an adult title through.
  expect(optionsOf(Queries.searchPvrAlternativeQuery({phrase: 'a b'}))).toContain(
    'filter=(((Name^a)&&(Name^b))||((OriginalName^a)&&(OriginalName^b)))&&isAdult==false',
  );
});

it('takes 0 for a value where it is one', () => {
  expect(
    optionsOf(
      Queries.getNPVRRecordings({type: RecordingType.Single, status: RecordingStatus.Scheduled, offset: 0}),
    ).slice(0, 2),
  ).toEqual([
    'paging=0,20,rc',
    `filter=ParentRecordingCount==0&&((Type!=Series&&${Filters.isRecordingScheduled()}))`,
  ]);
  // Pages count from 1, so page 3 of size 10 starts at (3 - 1) * 10 = 20.
  expect(optionsOf(Queries.getOrderList({page: 3, size: 10}))).toContain('paging=20,10,tc');

  const guardTimes = {start: 0, end: 5};
  // A null starting season stands for no particular season and is sent as 0, not left out.
  const withoutSeason = {type: PVRSeriesScopeUpdateType.ChangeStartingSeason, startingSeason: null};
  const changes = {guardTimes, modifySeriesScope: withoutSeason};
  expect(
    argumentsOf(Queries.updateRecording(new RecordingObject('r', RecordingType.Series, ''), changes)),
  ).toEqual(['SeedSeriesNumber=0', 'GuardTimeStart=PT0S', 'GuardTimeEnd=PT5M']);
  const request = {
    type: RecordingType.Series,
    event: episode(),
    guardTimes,
    scope: PVRRecordingScope.OnlyNext,
    boundChannelId: '2',
  };
  // A guard time of 0 is left out when scheduling, whereas the update above sends it as PT0S,
  // since there it may have to replace an earlier value.
  expect(argumentsOf(Queries.scheduleRecording(request))).toEqual([
    'Location=Network',
    'GuardTimeEnd=PT5M',
    'SeedEventId=e1',
    'SeedChannelId=2',
  ]);
});

it('looks for earlier showings beside the series of a title when the future may be time-shifted', () => {
  installAdapter({configuration: {Playback: {EnableFutureTSTV: true}}});
  // The showings must be added to the Titles subquery without displacing its own props or series.
  expect(Queries.appendAssetBasedTstvOptions({Titles: {props: 'Name', SeriesCollection: {}}})).toMatchObject({
    Titles: {
      props: 'Name',
      SeriesCollection: {},
      Events: {filter: 'TstvContents>0&&AvailabilityEnd<now()', limit: 1},
    },
  });
});

it.each([
  [
    () => Queries.setBookmark(new EventObject('e'), 1, 'p'),
    ErrorType.NotSupported,
    'BO not support actions Bookmark at: Event',
  ],
  [
    () => Queries.setBookmark(new ChannelObject('c', '', '', 1), 1, 'p'),
    ErrorType.NotSupported,
    'setBookmark not supported for: Channel',
  ],
  [
    () => Queries.removeAssetFromContinueWatching(new ChannelObject('c', '', '', 1)),
    ErrorType.InvalidParameter,
    'Unsupported media type: Channel',
  ],
  [
    () => Queries.scheduleRecording({type: RecordingType.Series, event: new EventObject('e')}),
    ErrorType.InvalidParameter,
    'no parameter seriesId',
  ],
  [
    () => Queries.getRecordingsSorting({sortBy: {type: SortRecordingsBy.start, ascending: true}, status: 2}),
    ErrorType.InvalidParameter,
    'Unexpected recording status: 2',
  ],
])('refuses to build %#', (build, type, message) => {
  // The builder itself is passed, not its result, because the error is thrown while the request is
  // being built. Both the type and the message are compared.
  expect(build).toThrow(expect.objectContaining({type, message}));
});
