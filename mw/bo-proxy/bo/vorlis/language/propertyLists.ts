interface Variants {
  isNPVREnabled: boolean;
  hasPpv: boolean;
  /** Of a title: the names differ from server to server, and may be empty. */
  bookmark: string;
  viewed: string;
}

const when = (holds: boolean, names: string) => (holds ? names : '');

function categoryLists() {
  const basic = 'Name,Pictures,IsAdult,ShortSynopsis,CustomProperties,ChildCategoryCount,MinimumAge';
  return {
    basic,
    extended: `${basic},SoftLinks`,
    rootcategory: `${basic},ShortSynopsis,IsAdult,Ordinal,SortName,IsRoot,SoftLinks`,
    adults: 'Aliases,IsAdult',
  };
}

function channelLists({isNPVREnabled}: Variants) {
  const basic = 'LogicalChannelNumber,IsViewableOnCpe,Name,Pictures';
  const recording = when(isNPVREnabled, 'IsNetworkRecordingAllowed,RecordingInThePastLimit');
  return {
    basic,
    channel: `${basic},LongName,Products,IsAdult,Policies,AllGenres,CustomProperties,SoftLinks,ShortSynopsis,IsPpv,PpvRanges,${recording},OngoingEventRecording`,
    events: 'Events',
    search: 'Name,LongName,Owners',
  };
}

function contentLists() {
  const basic = 'FirstAvailability,LastAvailability,CustomProperties';
  const content = `${basic},DurationInSeconds,IsAdult,Products,Aliases,PlayInfos`;
  return {
    basic,
    content,
    personal: `${content},EntitlementState,EntitlementEnd`,
    search: `${basic},Aliases,IsAdult,DurationInSeconds`,
    entitlements:
      'Aliases,EntitlementState,EntitlementEnd,FirstAvailability,LastAvailability,IsAdult,DurationInSeconds,CustomProperties',
    tstv: 'Aliases,Products,DurationInSeconds,RecommendedPlaybackNPT,FirstAvailability,LastAvailability,IsAdult',
    preview: 'EntitlementState,EntitlementEnd,Aliases,DurationInSeconds,FirstAvailability,LastAvailability',
  };
}

function eventLists({isNPVREnabled}: Variants) {
  const basic = 'ChannelId,AvailabilityStart,AvailabilityEnd,DurationInSeconds,IsPpv,IsFirstShowing,IsLive';
  const tstv = 'IsRepeat,TstvContents';
  const bookmark = 'PersonalBookmark,IsPersonallyViewedCompletely';
  const personalTstv = `${tstv},${bookmark}`;
  const isRecorded = when(isNPVREnabled, 'IsRecorded');
  const search = `${basic},${when(isNPVREnabled, 'IsNetworkRecordingAllowed')}`;
  const event = `${search},Titles`;
  const wishList = `${basic},${isRecorded}`;
  return {
    basic,
    tstv,
    personalTstv,
    search,
    event,
    viewedEvent: `${event},LastViewDate`,
    details: `${event},${isRecorded}`,
    wishList,
    best: `${wishList},${personalTstv},TstvEventCount`,
    bookmark,
  };
}

function productLists({hasPpv}: Variants) {
  const ppv = when(
    hasPpv,
    'RelationAvailabilityStart,RelationAvailabilityEnd,IsPpv,AvailabilityStart,AvailabilityEnd',
  );
  const basic = `Type,Aliases,ListPrice,OfferPrice,Currency,IsAvailable,Name,RentalPeriod,IsRentalPeriodIndefinite,${ppv}`;
  const entitlement = 'EntitlementState,EntitlementStart,EntitlementEnd,PurchasedPrice';
  const synopses = 'LongSynopsis,MediumSynopsis,ShortSynopsis';
  const personal = `${basic},${entitlement},${synopses}`;
  return {
    minimal: 'Type',
    options: 'ChannelCount',
    basic,
    list: `${basic},${entitlement},isAdult`,
    personal,
    details: `${personal},ContentsTitles`,
    subscriptionDetails: `Type,Name,EntitlementState,OfferPrice,Currency,IsAvailable,ListPrice,${synopses},PurchasedPrice,IsUnsubscriptionPending,OnlineUnsubscriptionAllowed`,
    relations: 'RelationAvailabilityStart,RelationAvailabilityEnd,Aliases',
  };
}

function recordingLists() {
  const basic =
    'Name,Type,State,IsPersonal,Duration,GuardTimeStart,GuardTimeEnd,Channels,StartTime,EndTime,EventId,FactoryState,ProfileId,PersonalBookmark,IsPersonallyViewedCompletely,ActualStartTime,ActualEndTime,Contents,SeedSeriesNumber,ErrorCode,SeriesId,RecordOnlyNewSince,IsDeleteProtected,ExcludeFromContinueWatching';
  return {
    basic,
    list: `${basic},ChildRecordings`,
    details: `${basic},ParentRecordings`,
    cache: 'Name,Type,State,EventId,SeriesId,FactoryState',
    parent: 'FactoryState,State,Type,IsPersonal,ProfileId',
  };
}

function titleLists({bookmark, viewed}: Variants) {
  const head = 'Name,IsAdult,Ratings,Pictures,Genres,EpisodeName,ProductionDate,ShortSynopsis';
  const titleEvent = `${head},MediumSynopsis,LongSynopsis,SeriesCollection,ProductionLocations`;
  const title = `${head},${bookmark},${viewed},ShortName,IsPreview,IsFeature,IsViewableOnCpe,Actors,Directors,BroadcastDate,Previews,Contents,DurationInSeconds,MediumSynopsis,LongSynopsis,MinimumAge,SeriesCollection,ProductionLocations,OriginalLanguages,Ordinal,PersonalRating,AllGenres,OriginalSeasonNumber,OriginalEpisodeNumber`;
  const recommendations = `${title},EventCount,Events,ContentCount`;
  const preview = 'Name,Ratings,Contents,IsPreview,Pictures';
  const rootRecording =
    'IsAdult,Ordinal,EpisodeName,OriginalSeasonNumber,OriginalEpisodeNumber,Pictures,Ratings,Genres';
  const viewedRecording = `${rootRecording},LastViewDate`;
  return {
    basic: `${head},Contents,Previews`,
    titleEvent,
    detailedTitleEvent: `${titleEvent},ActorsCharacters,DirectorNames,OnWishList,PersonalRating`,
    title,
    viewedTitle: `${title},LastViewDate`,
    episode: `${title},ExcludeFromContinueWatching`,
    wishList: `${recommendations},OnWishList`,
    recommendations,
    preview,
    previewWishList: `${preview},OnWishList`,
    rootRecording,
    viewedRecording,
    extendedRecording: `${viewedRecording},MediumSynopsis,LongSynopsis,${bookmark}`,
  };
}

function seriesLists() {
  const minimal = 'Name,Ordinal,RelationOrdinal,Type,ParentSeriesCount,Pictures';
  const basic = `${minimal},IsAdult,ShortSynopsis,MediumSynopsis,LongSynopsis,NumberOfEpisodes,TitleCount,Genres,ProductionDate`;
  const series = `${basic},ChildSeriesCollection`;
  const personal = `${series},PersonalRating`;
  return {
    minimal,
    search: minimal,
    basic,
    seriesCollection: `${basic},ParentSeriesCollection`,
    series,
    personal,
    personalAndTitles: `${personal},Titles`,
    seasons: 'ChildSeriesCollection',
  };
}

/** All that the queries would like to know, by resource. Empty names go when the lists are cut to the server. */
export const propertyLists = (variants: Variants) => ({
  CAP: {basic: 'CAPInfos,MsgType,Scope,Sender,Status'},
  CAPInfo: {
    basic:
      'Language,SenderName,Event,Effective,Expires,Headline,Instruction,Description,CAPResources,CAPParameters,CAPAreas',
  },
  Category: categoryLists(),
  Channel: channelLists(variants),
  Content: contentLists(),
  Cpe: {basic: 'Name,CustomerManaged'},
  Customer: {
    basic:
      'Aliases,SimSubRegionId,NamedProperties,NpvrQuota,NpvrQuotaRemaining,DefaultProfiles,CustomData,Consents',
    quota: 'NpvrQuota,NpvrQuotaRemaining',
    consents: 'Consents',
  },
  Event: eventLists(variants),
  Message: {basic: 'MessageType,CAP'},
  Policy: {basic: 'IsAvailableByPolicy'},
  Product: productLists(variants),
  Profile: {
    basic: 'Aliases,Name,Language,Pin,AudioLanguagePreferences,SubtitleLanguagePreferences,NamedProperties',
  },
  Recording: recordingLists(),
  Title: titleLists(variants),
  Series: seriesLists(),
});
