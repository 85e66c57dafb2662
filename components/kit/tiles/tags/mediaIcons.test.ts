/*
 * Checks which tags and icons prepareEventIcons, called the guide here, and prepareMediaIcons,
 * called the tile, pick for faked media, and in which order. The tag table runs each event through
 * both, because they rank the same facts differently. Where a case gives no options, the default
 * limit of one tag and one icon applies, so the expected entry is the one that ranks first.
 */
import {describe, expect, it} from 'vitest';
import {IconType} from '@/components/kit/icons/IconType';
import {MediaType, RecordingStatus, RecordingType, TitleType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {availableTileTags, excludeTileIcons, maxTileIcons, type MediaIconsOptions} from './mediaIcons';
import {prepareEventIcons} from './prepareEventIcons';
import {prepareMediaIcons} from './prepareMediaIcons';
import {TagTypes} from './Tags';

const {LiveBroadcastFuture, LiveBroadcastNow, New, Now, PcRating, PurchasablePpv, PurchasedPpv} = TagTypes;
/**
 * Lifts the limits so that the whole order shows: -1 means no limit for tags, and the icon limit
 * equals the number of available icons. It also lets in PcRating and DateTime, which the defaults
 * leave out.
 */
const all = {includeTags: availableTileTags, maxTags: -1, maxIcons: maxTileIcons};

/**
 * An event to which nothing applies. A case names only the members that matter to it, and these
 * override the defaults because they are spread last.
 */
const makeEvent = (members: object) =>
  fake<EventObject>({
    getType: () => MediaType.Event,
    id: 'event',
    pcRatings: [],
    isNow: false,
    isPast: false,
    isFuture: false,
    isPPV: false,
    isEntitled: false,
    isLiveBroadcast: false,
    isFirstShowing: false,
    isOnWatchList: false,
    isRecorded: false,
    hasTstv: false,
    ...members,
  });
/**
 * Gives the tag types at index 0 and the icon types at index 1, which is why the tests below pick
 * one or the other.
 */
const typesOf = ({tags, icons}: ReturnType<typeof prepareMediaIcons>) => [
  tags.map(({type}) => type),
  icons.map(({type}) => type),
];

/**
 * The members that differ from the plain event, and the tags expected from each of the two
 * functions.
 */
type Case = {is: object; options?: MediaIconsOptions; guide: TagTypes[]; tile: TagTypes[]};

describe('tags', () => {
  // The paid cases show the differing ranks: an unentitled first showing is PurchasablePpv in the
  // guide but New on a tile, and an entitled one that is on now is PurchasedPpv in the guide but
  // Now on a tile. With isEventLive false, an event that is on gets no Now tag. In the last case
  // Now is not included, so it does not use up the single place and New gets it.
  it.each<Case>([
    {is: {isNow: true}, guide: [Now], tile: [Now]},
    {is: {isNow: true}, options: {isEventLive: false}, guide: [], tile: []},
    {is: {isNow: true, isLiveBroadcast: true}, guide: [LiveBroadcastNow], tile: [LiveBroadcastNow]},
    {is: {isFuture: true, isLiveBroadcast: true}, guide: [LiveBroadcastFuture], tile: [LiveBroadcastFuture]},
    {is: {isNow: true, isPPV: true}, guide: [PurchasablePpv], tile: [PurchasablePpv]},
    {is: {isNow: true, isPPV: true, isFirstShowing: true}, guide: [PurchasablePpv], tile: [New]},
    {is: {isNow: true, isPPV: true, isEntitled: true}, guide: [PurchasedPpv], tile: [Now]},
    {
      is: {isNow: true, isPPV: true, isEntitled: true, isFirstShowing: true, pcRatings: [{value: '16+'}]},
      options: all,
      guide: [PurchasedPpv, Now, New],
      tile: [Now, New, PurchasedPpv, PcRating],
    },
    {is: {isNow: true}, options: {maxTags: 0}, guide: [], tile: []},
    {is: {isNow: true, isFirstShowing: true}, options: {includeTags: [New]}, guide: [New], tile: [New]},
  ])('of $is with $options', ({is, options, guide, tile}) => {
    installMw({configuration: {keepStatesOfRecordings: false}});
    const event = makeEvent(is);
    expect(typesOf(prepareEventIcons(event, options))[0]).toEqual(guide);
    expect(typesOf(prepareMediaIcons(event, options))[0]).toEqual(tile);
  });

  it('a rating is shown as it is', () => {
    const {tags} = prepareMediaIcons(makeEvent({pcRatings: [{value: 'ab 16'}]}), all);
    expect(tags).toMatchObject([{type: PcRating, customText: 'ab 16'}]);
  });

  it.each([
    [{isActiveLiveEvent: true}, LiveBroadcastNow],
    [{isActiveLiveEvent: false}, LiveBroadcastFuture],
  ])('of a live event with %j', (options, tag) => {
    // It has no isNow or isFuture of its own, so the option alone decides between the two tags.
    const concert = fake<MediaObject>({
      getType: () => MediaType.LiveEvent,
      pcRatings: [],
      isOnWatchList: false,
    });
    expect(typesOf(prepareMediaIcons(concert, options))).toEqual([[tag], []]);
  });

  it('of a programme that is shown once are those of the showing', () => {
    const programme = (...events: EventObject[]) =>
      fake<MediaObject>({
        getType: () => MediaType.Title,
        type: TitleType.EPG,
        events,
        pcRatings: [],
        isOnWatchList: false,
      } as object);
    // The same event given twice counts as two showings, and then the programme gets no tag from
    // them.
    const event = makeEvent({isNow: true});
    expect(typesOf(prepareMediaIcons(programme(event)))[0]).toEqual([Now]);
    expect(typesOf(prepareMediaIcons(programme(event, event)))[0]).toEqual([]);
  });
});

describe('icons', () => {
  const {Scheduled, Recording, Recorded, Failed} = RecordingStatus;
  // The status alone does not settle the icon: Scheduled gives RecordingDot for an event that is
  // on and ScheduledRecordDot for a future one.
  it.each([
    [{isNow: true}, Scheduled, IconType.RecordingDot],
    [{isFuture: true}, Scheduled, IconType.ScheduledRecordDot],
    [{isNow: true}, Recording, IconType.RecordingDot],
    [{isPast: true}, Recorded, IconType.CompletedRecordDot],
    [{isPast: true}, Failed, IconType.FailedRecording],
    [{isPast: true, hasTstv: true}, undefined, IconType.Restart],
    // Without kept states the event itself knows whether it is recorded.
    [{isNow: true, isRecorded: true}, null, IconType.RecordingDot],
    [{isPast: true, isRecorded: true}, null, IconType.CompletedRecordDot],
    [{isFuture: true, isRecorded: true}, null, IconType.ScheduledRecordDot],
  ])('of an event %j whose recording is %s', (is, status, icon) => {
    // The status column has three meanings: null turns kept states off, undefined keeps them but
    // finds no recording for the event, and anything else is the state found in the cache.
    installMw({
      configuration: {keepStatesOfRecordings: status !== null},
      pvr: {
        getCachedData: () => (status == null ? undefined : {status, recordingType: RecordingType.Single}),
      },
    });
    expect(typesOf(prepareEventIcons(makeEvent(is)))[1]).toEqual([icon]);
  });

  it('the guide shows the lock first, tiles never', () => {
    installMw({configuration: {keepStatesOfRecordings: false}});
    const event = makeEvent({isOnWatchList: true, hasTstv: true});
    // The same options go to both functions, so the missing lock on the tile is not due to a
    // filter or a limit.
    const options = {...all, isBlocked: true};
    const {Check, ParentalControl, Restart} = IconType;
    expect(typesOf(prepareEventIcons(event, options))[1]).toEqual([ParentalControl, Check, Restart]);
    expect(typesOf(prepareMediaIcons(event, options))[1]).toEqual([Check, Restart]);
    const withoutCheck = {...options, includeIcons: excludeTileIcons([Check])};
    expect(typesOf(prepareMediaIcons(event, withoutCheck))[1]).toEqual([Restart]);
  });

  it.each<[object, IconType[]]>([
    [{getType: () => MediaType.Series}, [IconType.Series]],
    [
      {getType: () => MediaType.Recording, recordingType: RecordingType.Series, isDeleteProtected: true},
      [IconType.Series, IconType.IsDeleteProtected],
    ],
    [{getType: () => MediaType.Channel}, []],
  ])('of other media %#', (members, icons) => {
    // The limits are lifted here as well, since a protected series recording is expected to show
    // two icons and the default would stop after one.
    const media = fake<MediaObject>({pcRatings: [], isOnWatchList: false, ...members} as object);
    expect(typesOf(prepareMediaIcons(media, all))[1]).toEqual(icons);
  });
});
