/*
 * Supplies the conditions of back office queries as pieces of text, which callers combine into
 * whole filters. Part of them is fixed, and part is built from ids, dates or numbers. The filters
 * for recordings, ratings and subscriptions read mw.configuration or mw.catalog when they are
 * called, so they follow the current settings but need both to be set up first. Nothing is sent or
 * cached here.
 */
import {convertJSDateToJSONDate} from '@/foundation/core/dates';
import {ProductType} from '@/foundation/domain';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {mw} from '@/mw/mw';
import {and, group, or} from './clauses';
import {Props} from './vocabulary';

/**
 * The texts are in the query language, so names, quotes and operators have to stay as they are.
 * now() is part of the text and not a date fixed when the filter is made.
 */
const constants = {
  isAvailable: 'IsAvailable==true',
  isEntitled: 'EntitlementState=="Entitled"',
  isNotEntitled: 'EntitlementState=="NotEntitled"',
  isLogicalChannelNumber: 'LogicalChannelNumber>=0',
  isViewable: 'isViewableOnCpe==true',
  isSeen: 'IsPersonallyViewedCompletely==true',
  isNotSeen: 'IsPersonallyViewedCompletely==false',
  isPPV: 'IsPpv==true',
  personalBookmarkPositive: 'PersonalBookmark>0',
  isFeature: 'isFeature==true',
  hasEvents: 'Events>0',
  noEvents: 'Events==0',
  noEventCount: 'EventCount==0',
  hasContents: 'Contents>0',
  hasChannels: 'Channels>0',
  hasProducts: 'Products>0',
  hasPurchasedPrice: '!(isnull(PurchasedPrice))',
  hasOfferPrice: '!(isnull(OfferPrice))',
  hasRecordings: 'Recordings>0',
  productCountPositive: 'ProductCount>0',
  hasTitles: 'Titles>0',
  hasSeries: 'SeriesCollection>0',
  hasTstvContents: 'TstvContents>0',
  notAfterAvailabilityEnded: 'AvailabilityEnd<now()',
  beforeLastAvailabilityEnded: 'LastAvailability>now()',
  pastEvents: 'AvailabilityEnd<now()',
  currentEvents: 'AvailabilityStart<now()&&AvailabilityEnd>now()',
  futureEvents: 'AvailabilityStart>now()',
  notPastEvents: 'AvailabilityEnd>now()',
  isNotRecording: 'IsRecording!=true',
  recordedEvents: 'IsRecorded==true',
  noSeries: 'SeriesCount==0',
  seriesCountPositive: 'SeriesCount>0',
  contentCountPositive: 'ContentCount>0',
  eventCountPositive: 'EventCount>0',
  hasChildSeries: 'ChildSeriesCollection>0',
  childCategoriesCountPositive: 'ChildCategoryCount>0',
  isCategoryPersonal: '(CustomProperties.href==IsPersonal&&CustomProperties==True)',
  hasContentsWithoutEvent: '(Contents>0&&isFeature==true&&EventCount==0)',
  notExcludedFromContinueWatching:
    '((isnull(ExcludeFromContinueWatching))||ExcludeFromContinueWatching=="never")',
  isNotVirtualChannel:
    '(!(CustomProperties.href=="urn:marbeck:metadata:cs:PropertyCS:2010:isVirtual"&&CustomProperties!=False))',
  containsContentViewableOnCpe: 'ContainsContentViewableOnCpe==true',
  isRecordingComplete: 'State==Complete',
  futureStartTime: '(((isnull(ActualStartTime))&&StartTime>now())||ActualStartTime>now())',
  pastOrPresentStartTime: '(((isnull(ActualStartTime))&&StartTime<=now())||ActualStartTime<=now())',
  noParentRecording: 'ParentRecordingCount==0',
  withParentRecording: 'ParentRecordingCount>0',
  noAdult: 'isAdult==false',
  isSingle: 'Type!=Series',
  isRecordingEpisode: 'Type==Event',
  isSeries: 'Type==Series',
  isSubscription: 'Type==Subscription',
  isTransaction: 'Type==Transaction',
  isSeriesActive: 'FactoryState==Active',
  hasChildRecordings: 'ChildRecordings>0',
  isProductBought: 'IsRentalPeriodIndefinite==true',
  isProductRented: 'IsRentalPeriodIndefinite==false',
  noRatingsFilter: '(isnull(Ratings))',
} as const;

/**
 * Events, contents and products keep their availability under different properties. This table
 * lets availableAfter and availableBefore serve all three.
 */
const windows = {
  event: {start: Props.AvailabilityStart, end: Props.AvailabilityEnd},
  content: {start: Props.FirstAvailability, end: Props.LastAvailability},
  product: {start: Props.RelationAvailabilityStart, end: Props.RelationAvailabilityEnd},
};

type AvailabilityKind = keyof typeof windows;

/**
 * It brings its own parentheses, so the || inside keeps its meaning when a further condition is
 * joined to it.
 */
const isPlanned = '(State==Scheduled||State==Recording)';

const byChannelId = (id: string) => `ChannelId==${id}`;
const byChannelLCN = (lcn: number) => `LogicalChannelNumber==${lcn}`;

/** The expressions of which the filters of all queries are made. */
export const Filters = {
  ...constants,

  byChannelId,
  byChannelLCN,
  // The id is set in double quotes as a text, unlike the channel id above, which is written bare.
  byEventID: (id: string) => `EventId=="${id}"`,
  bySeriesID: (id: string) => `SeriesId=="${id}"`,
  hasGenre: (genre: string) => `${Props.Genres}.type==${genre}`,
  parentRecordingCount: (count: number) => `ParentRecordingCount==${count}`,
  // For the ids 1 and 2 the joined text is ChannelId==1||ChannelId==2. The group keeps these
  // alternatives together when other conditions follow.
  channelIdsFilter: (ids: readonly string[]) => group(ids.map(byChannelId).join('||')),
  channelLcnFilter: (numbers: readonly number[]) => group(numbers.map(byChannelLCN).join('||')),

  // Compares the end of the window, so something that began before the date still counts if it
  // lasts beyond it.
  availableAfter: (date: Date, kind: AvailabilityKind = 'event') =>
    `${windows[kind].end}>${convertJSDateToJSONDate(date)}`,

  // Compares the start of the window. Together with availableAfter it selects what overlaps a
  // span: for 10:30 to 12:00, an event from 10:00 to 11:00 ends after 10:30 and starts before
  // 12:00, so it is included.
  availableBefore: (date: Date, kind: AvailabilityKind = 'event', inclusive = false) =>
    `${windows[kind].start}${inclusive ? '<=' : '<'}${convertJSDateToJSONDate(date)}`,

  // With ongoingRecordingsAreRecorded set, a planned recording counts as scheduled only until it
  // starts. From then on isRecordingRecorded covers it, so both have to read the same setting.
  isRecordingScheduled: (): string =>
    mw.configuration.ongoingRecordingsAreRecorded
      ? group(and(isPlanned, constants.futureStartTime))
      : isPlanned,

  // The start conditions here and in isRecordingScheduled use <= and > on the same time, so a
  // planned recording falls under one of the two and not under both. The actual start time takes
  // precedence over the planned one.
  isRecordingRecorded(): string {
    const isOngoing = group(and(isPlanned, constants.pastOrPresentStartTime));
    return group(
      or(
        'State==Failed',
        constants.isRecordingComplete,
        mw.configuration.ongoingRecordingsAreRecorded && isOngoing,
      ),
    );
  },

  // Lets unrated items pass and excludes the adult age itself: with adultAge 18, an inferred age
  // of 17 passes and 18 does not.
  noAdultAgeBasedFilter: (): string =>
    group(or(constants.noRatingsFilter, `!(Ratings.InferredMinimumAge>=${mw.configuration.adultAge})`)),

  // Works from a list of permitted ratings, so a rated item whose rating is not configured is not
  // matched. With ratings PG and 18, of which 18 is adult only, one condition for PG remains.
  // Unrated items pass here as well.
  noAdultRatingBasedFilter(): string {
    const allowed = mw.configuration.supportedPCRatings.flatMap(({authority, ratings, adultOnlyRatings}) =>
      ratings
        .filter(rating => !adultOnlyRatings.includes(rating))
        .map(rating => `[Ratings.authority=="${authority}"&&Ratings.Value=="${rating}"]`),
    );
    return group(or(constants.noRatingsFilter, group(or(...allowed))));
  },

  /** Sorted, so that equal subscriptions give equal queries. */
  entitledSubscriptionProducts(): string {
    // Products that are not a ProductObject, or that have no alias id, are left out, because there
    // would be nothing to compare Aliases with.
    const aliases = mw.catalog.entitledProducts
      .getProductsByType(ProductType.Subscription)
      .flatMap(({product}) =>
        product instanceof ProductObject && product.aliasId ? [`Aliases==${product.aliasId}`] : [],
      );
    // sort changes its array in place, which is harmless here because flatMap has just made a new
    // one; the catalogue keeps its order.
    return group(or(...aliases.sort()));
  },
};
