/*
 * Feeds small raw answers to the mappers and compares the objects that come out. An adapter is
 * installed before each test, and a test that needs its own configuration or a cached guide event
 * installs another one over it. Most expectations name just the fields that matter, since
 * toMatchObject ignores further properties; arrays inside it must still agree in length, which is
 * how dropped entries are noticed.
 */
import {beforeEach, describe, expect, it} from 'vitest';
import {MediaType, Picture, ProductType, RecordingStatus, TitleType} from '@/foundation/domain';
import {Result} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {Menu} from '@/mw/cms/model/Menu';
import {PinState} from '@/mw/customer/PinState';
import {EventObject} from '@/mw/model/media/EventObject';
import {queryUtils} from '../language/queryUtils';
import {SearchMapper} from '../search/SearchMapper';
import {installAdapter} from '../testing/standIns';
import {CAPMessageMapper} from './CAPMessageMapper';
import {CategoryMapper} from './CategoryMapper';
import {ChannelMapper} from './ChannelMapper';
import {ContentMapper} from './ContentMapper';
import {CustomerMapper} from './CustomerMapper';
import {EventMapper} from './EventMapper';
import {ProductMapper} from './ProductMapper';
import {ProfileMapper} from './ProfileMapper';
import {RatingsMapper} from './RatingsMapper';
import {RecordingMapper} from './RecordingMapper';
import {SeriesMapper} from './SeriesMapper';
import {TitleMapper} from './TitleMapper';

// void discards the return value, because Vitest would run a returned function as a cleanup.
beforeEach(() => void installAdapter());

/**
 * Places a title in a season of its own whose parent is the given series. Two titles with the same
 * seriesId therefore share the series but not the season, so grouping has to go by series id.
 */
const inSeries = (id: string, seriesId: string) => ({
  id,
  SeriesCollection: {
    Series: [{id: `${id}-season`, RelationOrdinal: 1, ParentSeriesCollection: {Series: [{id: seriesId}]}}],
  },
});

describe('channels', () => {
  // The channel has no name and the number 0, so the expected name '0' shows both that the number
  // stands in for it and that 0 is not taken as missing.
  const channel = {id: 'c', LogicalChannelNumber: 0, IsViewableOnCpe: true};

  it('are kept when they can be shown on this device', () => {
    // The mapping knows only B for the current device type, which decides between the two virtual
    // channels below.
    installAdapter({
      configuration: {VirtualChannels: {DeviceTypesMapping: {[deviceInfo.deviceType]: ['B']}}},
    });
    const virtual = (id: string, availability: string) => ({
      ...channel,
      id,
      CustomProperties: {CustomProperty: {href: 'urn:marbeck:metadata:cs:PropertyCS:2010:isVirtual'}},
      SoftLinks: {SoftLink: {id: 'link', availability}},
    });
    // Two of the four remain: the second is not viewable, and "elsewhere" offers its link to A
    // alone, which leaves that virtual channel without a softlink.
    const list = [
      channel,
      {...channel, IsViewableOnCpe: false},
      virtual('here', 'A , B'),
      virtual('elsewhere', 'A'),
    ];
    expect(ChannelMapper.toChannels(list)).toMatchObject([
      {id: 'c', name: '0'},
      {id: 'here', softlink: {id: 'link'}},
    ]);
  });

  it('have the ranges whose products they list, and obey every policy', () => {
    const range = (Value: string) => ({start: '2030-01-01T10:00:00Z', end: '2030-01-01T11:00:00Z', Value});
    // Range q names a product that the channel does not list and must vanish. The empty policy
    // comes first to show that a later false still counts.
    const json = {
      Products: {Product: [{id: 'p'}]},
      PpvRanges: {PpvRange: [range('q'), range('p')]},
      Policies: {Policy: [{}, {IsAvailableByPolicy: false}]},
    };
    expect(ChannelMapper.toChannel({...channel, ...json})).toMatchObject({
      ppvRanges: [{product: {id: 'p'}}],
      isAvailableByPolicy: false,
    });
  });

  // Of these only the udp locator survives: https is no supported scheme, dvbt depends on the
  // configuration, and the last has no scheme.
  it.each([
    ['udp://a', 'udp://a'],
    ['https://a', ''],
    ['dvbt://1', ''],
    ['none', ''],
  ])('read the locator %s', (Value, url) => {
    expect(ChannelMapper.toChannelUrls([{id: 'c', Locations: {Location: [{Value}]}}]).get('c')?.url).toBe(
      url,
    );
  });
});

describe('events', () => {
  it("are copies of the guide's own, except those of recordings", () => {
    // The cached event carries a view date and a picture, so the test can tell fields that are
    // replaced from fields that are kept.
    const cachedEvent = Object.assign(new EventObject('e', 'Cached'), {
      lastViewDate: new Date(),
      pictures: [new Picture('', 'old')],
    });
    installAdapter({cachedEvent});
    const Titles = {Title: [{Name: 'Fresh', Pictures: {Picture: [{Value: 'new', resolution: '16x9'}]}}]};
    // lastViewDate is expected to be undefined because it is taken from the answer alone, with no
    // fallback to the cached event. The resolution 16x9 becomes width and height.
    expect(EventMapper.fromJSON({id: 'e', IsNetworkRecordingAllowed: true, Titles})).toMatchObject({
      lastViewDate: undefined,
      pictures: [{url: 'new', width: 16, height: 9}],
      customProperties: {isNetworkRecordingAllowed: true},
    });
    // The cached event must keep its picture and its properties, which proves that fromJSON worked
    // on a copy.
    expect([cachedEvent.pictures[0]?.url, cachedEvent.customProperties]).toEqual(['old', {}]);
    // toBe compares identity: for a recording the guide's own object is returned, not a copy.
    expect(EventMapper.fromRecordingsJSON({EventId: 'e', Channels: {Channel: [{id: 'c'}]}, Titles})).toBe(
      cachedEvent,
    );
  });

  it('of recordings are for adults where their title is, also when the guide does not hold them', () => {
    // No cached event is installed here, so the flag can come only from the title in the answer;
    // both values are tried so that a constant would fail.
    const read = (IsAdult: boolean) =>
      EventMapper.fromRecordingsJSON({EventId: 'old', Titles: {Title: [{IsAdult}]}}).isAdult;
    expect([true, false].map(read)).toEqual([true, false]);
  });

  it('are recorded or not only where the answer says so', () => {
    // Event c says nothing and must be absent from the map, which is different from being false.
    const Event = [{id: 'a', IsRecorded: true}, {id: 'b', IsRecorded: false}, {id: 'c'}];
    expect(Object.fromEntries(EventMapper.getIsRecorded({Event}))).toEqual({a: true, b: false});
  });

  it("take the answer's fuller title, and keep the guide's episode", () => {
    // This event is built before it is installed as the cached one, and gets its episode from the
    // series around its title.
    const cachedEvent = EventMapper.fromJSON({id: 'e', Titles: {Title: inSeries('t', 's')}});
    installAdapter({cachedEvent});
    // The new title has a name and an actor but no series. It replaces the cached title, yet takes
    // over that title's episode because its own is unset.
    const {title} = EventMapper.fromJSON({id: 'e', Titles: {Title: {Name: 'n', Actors: {Actor: 'Doe'}}}});
    expect(title).toMatchObject({episode: {seriesId: 's'}, metadata: {actors: [{lastName: 'Doe'}]}});
    expect(cachedEvent.title.metadata.actors).toEqual([]);
  });

  it('stand for their title, and a repeat leads to an earlier showing', () => {
    // Both showings lie far in the future, so none has begun and the last one, b, stands for the
    // title. It has no name of its own and takes "Film" from the title; the duration of 60 is
    // given on showing a.
    const Event = [
      {id: 'a', AvailabilityStart: '2090-01-01T00:00:00Z', TstvContents: {}, DurationInSeconds: 60},
      {id: 'b', AvailabilityStart: '2091-01-01T00:00:00Z', IsRepeat: true},
    ];
    const json = {Name: 'Film', IsAdult: true, Events: {Event}};
    expect(TitleMapper.eventOrTitleFromJson(json)).toMatchObject({
      id: 'b',
      name: 'Film',
      isAdult: true,
      title: {metadata: {duration: 60}},
    });
    // The repeat finds a because a showing looks for an earlier one with time-shift contents among
    // those already added to the title, so the order of the events matters.
    expect(TitleMapper.fromJSON(json, TitleType.EPG, undefined, true).events[1]?.pastTSTVEvent?.id).toBe('a');
  });
});

it('reads a title', () => {
  // The personal bookmark of 0 must win over the general one of 120. The parent series has no
  // number, which shows as seasonNumber -1, while the season's ordinal 1 appears as the episode
  // number. A name with a comma is split into last and first name, and a single word counts as the
  // last name.
  const json = {
    ...inSeries('t', 's'),
    PersonalBookmark: 0,
    Bookmark: 120,
    ProductionDate: '1999-03-01',
    Actors: {Actor: ['Doe, John', {Value: 'Solo'}, '']},
    ExcludeFromContinueWatching: 'never',
    Previews: {Title: [{id: 'a', PreviewAutomaticPlayback: true}, {id: 'b'}]},
  };
  expect(TitleMapper.fromJSON(json, TitleType.VOD)).toMatchObject({
    bookmark: 0,
    excludedFromContinueWatching: false,
    episode: {seriesId: 's', number: 1, seasonNumber: -1, firstEpisodeOfSeason: true},
    metadata: {
      productionYear: 1999,
      actors: [
        {firstName: 'John', lastName: 'Doe'},
        {firstName: '', lastName: 'Solo'},
      ],
    },
    trailers: [{id: 'b', parentId: 't'}],
    previews: [{id: 'b'}],
  });
  // A list that does not tell the place is no word for the beginning.
  expect(TitleMapper.fromJSON({id: 't'}, TitleType.VOD).readBookmark).toBeUndefined();
});

it('keeps the last of the strictest ratings, also of age 0', () => {
  // The position in the list serves as the value, so the result tells which of two equal ages was
  // kept. Position 0 becomes the text '0', which still counts as a value.
  const rated = (...ages: number[]) =>
    RatingsMapper.fromJSON({
      Rating: ages.map((inferredMinimumAge, value) => ({authority: 'A', inferredMinimumAge, value})),
    });
  // Ages 12, 16, 16 leave the entry at position 2, and a lone age of 0 is not mistaken for a
  // missing one.
  expect([rated(12, 16, 16), rated(0)]).toMatchObject([[{value: '2'}], [{minimumAge: 0}]]);
});

// The three flags stand for bought, rented and having a rental end. An indefinite rental period
// makes a transaction a purchase, a limited one makes it a rental.
it.each([
  [{Type: 'Transaction', IsRentalPeriodIndefinite: true}, ProductType.TransactionBuy, [true, false, false]],
  [{Type: 'Transaction', IsRentalPeriodIndefinite: false}, ProductType.TransactionRent, [false, true, true]],
  [{Type: 'Free'}, ProductType.Free, [false, false, false]],
  [{Type: 'Subscription'}, ProductType.Subscription, [false, false, false]],
])('tells from the product %o whether a content is bought, rented and ends', (product, type, expected) => {
  // The same end date is given in each row, yet only the rental may report it as its end.
  const window = {
    FirstAvailability: '2000-01-01',
    LastAvailability: '2100-01-01',
    EntitlementEnd: '2100-01-01',
  };
  // The content itself is not entitled yet but its product is, so the allowing product must be
  // found through the product's own state.
  const content = ContentMapper.fromJSON({
    ...window,
    EntitlementState: 'PurchaseStarted',
    Products: {Product: {...product, EntitlementState: 'Entitled'}},
  });
  expect([content.isBought(), content.isRented(), !!content.rentalEnd()]).toEqual(expected);
  expect(content.getAllowingProduct()?.type).toBe(type);
});

it('lets a rental be watched that is over only by a clock that is fast', () => {
  // The entitlement ended in 2020 by the local clock while the availability is still open, so the
  // state sent by the server is what separates the two cases.
  const json = {
    FirstAvailability: '2000-01-01',
    LastAvailability: '2100-01-01',
    EntitlementEnd: '2020-01-01',
  };
  const isAllowed = (EntitlementState: string) =>
    ContentMapper.fromJSON({...json, EntitlementState}).isAllowed();
  expect([isAllowed('Entitled'), isAllowed('NotEntitled')]).toEqual([true, false]);
});

it.each([
  [{DeeplinkUrl: 'app://film'}, undefined],
  [
    {DeeplinkUrl: 'app://film', ExternalContentProvider: 'Other'},
    {url: 'app://film', provider: 'Other'},
  ],
])('leads to a partner only with a link and a provider: %o', (properties, link) => {
  // The mapper looks properties up by their full href, so the short names of the table are
  // completed here.
  const CustomProperty = Object.entries(properties).map(([name, Value]) => ({
    href: `urn:quillet:metadata:cs:CustomContentPropertyCS:2020:${name}`,
    Value,
  }));
  const content = ContentMapper.fromJSON({CustomProperties: {CustomProperty}});
  // An ordinary content has no externalLink property at all, hence the check with "in".
  expect('externalLink' in content ? content.externalLink : undefined).toEqual(link);
});

it('gives a season the pictures and the number that it lacks from its series', () => {
  // The season has neither pictures nor a number, so both must come from the parent. The picture
  // has no resolution, which reads as width 0, and it is a single object where a list could stand.
  const Series = {id: 's', RelationOrdinal: 3, Pictures: {Picture: {Value: 'poster'}}};
  expect(SeriesMapper.fromJSON({ParentSeriesCount: 1, ParentSeriesCollection: {Series}})).toMatchObject({
    type: MediaType.Season,
    parentSeriesId: 's',
    seasonNumber: 3,
    pictures: [{url: 'poster', width: 0}],
  });
});

it('reads offers', () => {
  // The first offer has its own period: 48 hours are 48 × 3,600,000 = 172,800,000 ms. The second
  // falls back to the hour given on the product, and its missing price becomes NaN rather than 0.
  const OfferPrice = {Offer: [{id: 1, Value: '4.5', rentalPeriod: 'PT48H'}, {id: 2}]};
  expect(ProductMapper.fromJSON({OfferPrice, RentalPeriod: 'PT1H', ShortSynopsis: 's'})).toMatchObject({
    offers: [
      {id: '1', price: 4.5, rentalPeriod: 172_800_000},
      {price: Number.NaN, rentalPeriod: 3_600_000},
    ],
    description: 's',
    onlineUnsubscriptionAllowed: true,
  });
});

it('finds the episode to go on with', () => {
  // Each character is one episode, with x for a watched one, and its position becomes the id.
  const next = (marks: string) => {
    const titles = [...marks].map((mark, id) => ({id, IsViewedCompletely: mark === 'x'}));
    return SeriesMapper.findLastNotViewedCompletelyEpisode(TitleMapper.toTitles(titles))?.id;
  };
  // After "x--" episode 1 comes next. In "xx-x" the last watched episode is also the last of all,
  // and in "--" none has been watched, so both give undefined.
  expect(['x--', 'xx-x', '--'].map(next)).toEqual(['1', undefined, undefined]);
});

it('folds several episodes that were found into their series', () => {
  // Two episodes of series a were found, so the series takes the place of the first and the second
  // disappears. Series b has one hit and stays an episode, and the film is no episode at all.
  const Title = [inSeries('a1', 'a'), {id: 'film'}, inSeries('b1', 'b'), inSeries('a2', 'a')];
  expect(SearchMapper.titlesFromJSON({Titles: {Title}}).map(({id}) => id)).toEqual(['a', 'film', 'b1']);
});

describe('recordings', () => {
  const single = (id: string, more = {}) => ({id, Type: 'Event', ...more});
  // Called with an id alone it makes a series whose list of children is present but empty.
  const series = (id: string, ...Recording: object[]) => ({id, Type: 'Series', ChildRecordings: {Recording}});

  it('count their episodes and seasons, and know the next episode', () => {
    const viewed = {IsPersonallyViewedCompletely: true};
    // Episode 1 lies directly in the series and 2 and 3 in a season. EventId is given at the top
    // alone, so the seed found on the season proves that it was handed down.
    const recording = RecordingMapper.fromJSON({
      ...series('s', single('1'), series('season', single('2', viewed), single('3')), series('empty')),
      EventId: 'seed',
    });
    // The empty season stays among the recordings but is not counted as a season.
    expect(recording).toMatchObject({
      episodesCount: 1,
      seasonsCount: 1,
      recordings: [{parentRecordingId: 's'}, {seedEventId: 'seed'}, {}],
    });
    // From 1 the search passes the watched episode 2 inside the season and stops at 3. Nothing
    // follows 3, and an unknown id finds nothing.
    const next = (id: string) =>
      RecordingMapper.findLastNotViewedCompletelyEpisode([recording], RecordingMapper.fromJSON(single(id)))
        ?.id;
    expect(['1', '3', 'other'].map(next)).toEqual(['3', undefined, undefined]);
  });

  // With actual start a, equal to the planned one, the margins are added: 3600 + 120 + 300 = 4020.
  // With b they are not, because the end has no actual time that could match z.
  it.each([
    ['a', 4020],
    ['b', 3600],
  ])('count their margins where the server has not (actual start %s)', (ActualStartTime, duration) => {
    const times = {
      Duration: 'PT1H',
      GuardTimeStart: 'PT2M',
      GuardTimeEnd: 'PT5M',
      StartTime: 'a',
      ActualStartTime,
      EndTime: 'z',
    };
    expect(RecordingMapper.fromJSON(single('r', times))).toMatchObject({duration, guardTimeStart: 2});
  });

  // The first row has both states and shows that State wins; the row with Other shows FactoryState
  // stepping in when State is unknown.
  it.each([
    [{State: 'Partial', FactoryState: 'Active'}, RecordingStatus.Recorded],
    [{State: 'PartiallyRecording'}, RecordingStatus.Recording],
    [{State: 'Failed'}, RecordingStatus.Failed],
    [{State: 'Deleted'}, RecordingStatus.Deleted],
    [{State: 'Other', FactoryState: 'Completed'}, RecordingStatus.Completed],
    [{}, undefined],
  ])('take their status from %o', (states, status) => {
    expect(RecordingMapper.fromJSON(single('r', states)).status).toBe(status);
  });

  it('play beyond their availability only when they are protected', () => {
    // The availability ended in 2001, so delete protection alone makes the difference between the
    // two calls.
    const Contents = {Content: {id: 'c', EntitlementState: 'Entitled', LastAvailability: '2001-01-01'}};
    const playable = (IsDeleteProtected: boolean) =>
      RecordingMapper.fromJSON(single('r', {Contents, IsDeleteProtected})).getPlayable()?.id;
    expect([true, false].map(playable)).toEqual(['c', undefined]);
  });

  it('are cached when they have a state and a key', () => {
    // The first has no state and the second has no EventId to serve as key, so the third alone is
    // cached, under b.
    const Recording = [
      single('1', {EventId: 'a'}),
      single('2', {State: 'Failed'}),
      single('3', {EventId: 'b', State: 'Scheduled'}),
    ];
    expect([...RecordingMapper.getRecordingsCacheData({Recordings: {Recording}})]).toMatchObject([
      ['b', {status: RecordingStatus.Scheduled}],
    ]);
  });
});

describe('profiles', () => {
  it('take their state of the PIN from the stored one only when they are the main one', () => {
    // The entry without an id is dropped, so three profiles give two states. The second argument
    // is the id of the main profile, here the first one.
    const states = (override?: PinState) =>
      Result.unwrap(
        ProfileMapper.toProfiles([{id: 1, Pin: 1234}, {Name: 'no id'}, {id: 2, Pin: '1'}], '1', override),
      )?.map(({pinState}) => pinState);
    expect(states()).toEqual([PinState.DefaultPin, PinState.ProfilePinNotSet]);
    // The override reaches the main profile, which is the only one checked here.
    expect(states(PinState.ProfilePinNotRequired)?.[0]).toBe(PinState.ProfilePinNotRequired);
  });

  it("keep a child's protection when the answer is XML", async () => {
    // Values from XML arrive as text, so "true" has to be understood as a flag. The ratings are
    // broken JSON and must end as an empty object without losing the child's protection.
    const xml =
      '<?xml version="1.0"?><Profile id="1"><NamedProperties><Property name="IsChildProfile">true</Property><Property name="PCRatings">{</Property></NamedProperties></Profile>';
    const {Profile} = Object(await queryUtils.parseXMLOrJSON(xml));
    expect(Result.unwrap(ProfileMapper.toProfile(Profile))).toMatchObject({isPCEnabled: true, pcRatings: {}});
  });

  it('write only what has a value', () => {
    // A year of 0 and an undefined colour are left out, but false and an empty object are real
    // values and must be written.
    const written = ProfileMapper.mapProfilePropertiesToVorlisNamedProperties({
      pcRatings: {},
      yearOfBirth: 0,
      dateFormat: '',
      ccEnabled: false,
      uiColor: undefined,
    });
    // Comparing entries as a list also fixes their order, which differs from that of the input.
    expect(Object.entries(written)).toEqual([
      ['CCEnabled', 'false'],
      ['PCRatings', '{}'],
    ]);
  });
});

describe('categories', () => {
  const property = (name: string, Value: string) => ({
    href: `urn:quillet:zelvo:metadata:cs:SwimLanes:2019:${name}`,
    Value,
  });

  it('lead to a page, to their content or to a special row', () => {
    // The first category has both a link and titles, and the link wins. The second is addressed by
    // its own id, the third by its Type, and the last has neither titles nor a Type that is
    // recognised, so it gets no filter.
    const Category = [
      {
        id: 'page',
        SoftLinks: {SoftLink: {qualifier: 'SwimLanes', id: 'x', idType: 'T'}},
        Titles: {Title: [{}]},
      },
      {
        id: 'full',
        Titles: {Title: [{}]},
        CustomProperties: {
          CustomProperty: [property('CacheTimeInMinutes', '15.5'), property('isPersonal', 'True')],
        },
      },
      {id: 'special', CustomProperties: {CustomProperty: property('Type', 'ContinueWatching')}},
      {id: 'empty', CustomProperties: {CustomProperty: property('Type', 'Other')}},
    ];
    expect(CategoryMapper.menuFromJson({ChildCategories: {Category}}).items).toMatchObject([
      {link: {slug: 'x', idType: 'T'}, filter: undefined},
      {filter: {value: 'full', cacheTimeInMinutes: 15.5, isPersonal: true}},
      {filter: {value: 'ContinueWatching', isSpecial: true}},
      {filter: undefined},
    ]);
  });

  it('leave a menu when they are for adults', () => {
    // Menu items are matched by alias: the adult category carries the alias a and no id, so item a
    // is removed and b stays.
    const item = (value: string) => CategoryMapper.menuFromJson({id: value}, true);
    const menu = new Menu({title: 'Films', slug: '', screen: '', items: [item('a'), item('b')]});
    expect(
      CategoryMapper.filterAdultCategories([{Aliases: {Alias: [{Value: 'a'}]}, IsAdult: true}], menu),
    ).toMatchObject({title: 'Films', items: [{slug: 'b'}]});
  });
});

it('reads a customer whose extras are damaged', () => {
  // Neither alias supplies an externalId here, so it must remain undefined instead of taking the
  // first alias at hand.
  const Aliases = {
    Alias: [
      {type: 'Other', Value: 'a'},
      {type: 'IngestId', Value: 'b'},
    ],
  };
  // Broken CustomData must not keep the customer from being read. The consent value "accept" does
  // not count as accepted, and numbers given for id and version become text.
  expect(
    CustomerMapper.fromJSON({
      id: 1,
      Aliases,
      CustomData: '{',
      Consents: {Consent: {type: 't', Value: 'accept', version: 2}},
    }),
  ).toMatchObject({
    id: '1',
    externalId: undefined,
    customData: undefined,
    pvrQuota: {available: 0, remaining: 0},
    consentsInfo: [{name: 't', accepted: false, version: '2'}],
  });
});

it('reads an alert', () => {
  // The name a occurs twice, and the later value 2 replaces the earlier one in the map.
  const CAPParameters = {
    CAPParameter: [
      {ValueName: 'a', Value: '1'},
      {ValueName: 'b', Value: ''},
      {ValueName: 'a', Value: '2'},
    ],
  };
  const CAPInfo = [
    {
      Language: 'en',
      CAPParameters,
      CAPResources: {CAPResource: [{ResourceDesc: 'Sound', Uri: 'u', DerefUri: ''}]},
    },
  ];
  expect(CAPMessageMapper.fromJSON({id: 'm', CAP: {CAP: [{CAPInfos: {CAPInfo}}]}}).infos).toMatchObject([
    {event: '', params: new Map([['a', '2']]), resources: [{uri: 'u', derefUri: undefined}]},
  ]);
});
