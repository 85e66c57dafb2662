// The fixed words of the query language.

export enum Resources {
  /**
   * A resource added to this enum must also be added to `usedResources` in `resources.ts`;
   * otherwise its description is dropped and every question about it answers no.
   */
  Category = 'Category',
  Channel = 'Channel',
  ChannelList = 'ChannelList',
  Cpe = 'Cpe',
  Customer = 'Customer',
  Event = 'Event',
  Message = 'Message',
  Product = 'Product',
  Profile = 'Profile',
  Recording = 'Recording',
  Root = 'Root',
  Series = 'Series',
  Title = 'Title',
}

/**
 * These names may stand in property lists too, because `resources` looks for each listed name
 * among both properties and relations. In an answer the relation is a container whose items have a
 * name of their own: `ChildCategories` holds `Category`, and `SeriesCollection` holds `Series`.
 */
export enum Relations {
  ChannelLocations = 'ChannelLocations',
  Channels = 'Channels',
  ChildCategories = 'ChildCategories',
  ChildSeriesCollection = 'ChildSeriesCollection',
  Contents = 'Contents',
  Cpes = 'Cpes',
  Customers = 'Customers',
  Events = 'Events',
  Favorites = 'Favorites',
  Policies = 'Policies',
  Products = 'Products',
  Profiles = 'Profiles',
  PurchasedProducts = 'PurchasedProducts',
  PurchasedTitles = 'PurchasedTitles',
  RecordedTitles = 'RecordedTitles',
  Recommendations = 'Recommendations',
  RecommendedTitlesByGenre = 'RecommendedTitlesByGenre',
  RecommendedTitlesByMlt = 'RecommendedTitlesByMlt',
  Recordings = 'Recordings',
  RootCategories = 'RootCategories',
  SeriesCollection = 'SeriesCollection',
  Titles = 'Titles',
  TstvContents = 'TstvContents',
  ViewedTitles = 'ViewedTitles',
  ViewedEvents = 'ViewedEvents',
  WatchedMoviesRecommendations = 'WatchedMoviesRecommendations',
  WatchedGenresRecommendations = 'WatchedGenresRecommendations',
  WishList = 'WishList',
  WishListSeriesCollection = 'WishListSeriesCollection',
}

/**
 * The spelling here is what remains in a list cut by `removeUnknownProperties`, which compares
 * without regard to case but returns the names as they were given.
 */
export enum Props {
  AvailabilityEnd = 'AvailabilityEnd',
  AvailabilityStart = 'AvailabilityStart',
  EntitlementStart = 'EntitlementStart',
  ExcludeFromContinueWatching = 'ExcludeFromContinueWatching',
  FirstAvailability = 'FirstAvailability',
  Genres = 'Genres',
  IsPpv = 'IsPpv',
  LastAvailability = 'LastAvailability',
  LastViewDate = 'LastViewDate',
  ListPrice = 'ListPrice',
  Locations = 'Locations',
  LogicalChannelNumber = 'LogicalChannelNumber',
  Name = 'Name',
  Ordinal = 'Ordinal',
  ProductionDate = 'ProductionDate',
  SoftLinks = 'SoftLinks',
  RelationAvailabilityEnd = 'RelationAvailabilityEnd',
  RelationAvailabilityStart = 'RelationAvailabilityStart',
}

/**
 * `Name` and `LastViewDate` have the same text as in `Props`, but TypeScript treats the two enums
 * as different types, so one cannot be passed for the other.
 */
export enum SortByOptions {
  CreateTime = 'CreateTime',
  Name = 'Name',
  NextScheduledStartTime = 'NextScheduledStartTime',
  PreviouslyScheduledStartTime = 'PreviouslyScheduledStartTime',
  StartTime = 'StartTime',
  LastViewDate = 'LastViewDate',
}

export enum Propset {
  All = 'all',
  None = 'none',
}

export enum RootActions {
  AddCpeToCustomer = 'AddCpeToCustomer',
}

/**
 * `Update` and `AddNamedProperties` occur for profiles too. Support is recorded for each resource
 * separately, so a yes for one says nothing about the other.
 */
export enum CustomerAction {
  AddNamedProperties = 'AddNamedProperties',
  Update = 'Update',
}

export enum CpeAction {
  Delete = 'Delete',
  ForceUpdateLocation = 'ForceUpdateLocation',
}

export enum ProductAction {
  Purchase = 'Purchase',
  Unsubscribe = 'Unsubscribe',
}

export enum ProfileAction {
  AddNamedProperties = 'AddNamedProperties',
  /**
   * The value differs from the member's name, so a question about support has to use the member
   * and not the word `Create`.
   */
  Create = 'AddProfileToCustomer',
  Delete = 'Delete',
  Update = 'Update',
}

/**
 * `Record` and `Update` are also the keys of `usedArguments` in `resources.ts`, where they must
 * equal the `actionName` of an extension letter for letter.
 */
export enum RecordingsAction {
  AddToPersonalRecordings = 'AddToPersonalRecordings',
  Cancel = 'Cancel',
  Delete = 'Delete',
  DeleteFromPersonalRecordings = 'DeleteFromPersonalRecordings',
  Resume = 'Resume',
  Update = 'Update',
  Record = 'Record',
}

/**
 * `resources` remembers `SeedSeriesNumber` for `Record` and `SeedChannelId` for `Update`. Any
 * other pairing answers false, even if the server offers it.
 */
export enum RecordingArguments {
  RecordOnlyNewSince = 'RecordOnlyNewSince',
  SeedSeriesNumber = 'SeedSeriesNumber',
  SeedChannelId = 'SeedChannelId',
}

export enum WatchListAction {
  AddToWishList = 'AddToWishList',
  DeleteFromWishList = 'DeleteFromWishList',
  AddToWishListSeriesCollection = 'AddToWishListSeriesCollection',
  DeleteFromWishListSeriesCollection = 'DeleteFromWishListSeriesCollection',
}

export enum ContinueWatchingAction {
  SetContinueWatchingRestriction = 'SetContinueWatchingRestriction',
}

/**
 * Shares its name with a member of `Props`: that one is the property, these are values. The texts
 * are in lower case with underscores, so they cannot be derived from the member names.
 */
export enum ExcludeFromContinueWatching {
  UntilPlayedAgain = 'until_played_again',
  UntilRevoked = 'until_revoked',
  Never = 'never',
}

export enum BookmarkActions {
  SetPersonalBookmark = 'SetPersonalBookmark',
  SetBookmark = 'SetBookmark',
}

export enum ChannelActions {
  AddToFavorites = 'AddToFavorites',
  DeleteFromFavorites = 'DeleteFromFavorites',
}

export enum VorlisEntitlementState {
  Entitled = 'Entitled',
  PurchaseStarted = 'PurchaseStarted',
}

export enum RemoteAssetTypes {
  Media = 'media',
}

export enum CustomParameterType {
  Type = 'Type',
  ContentType = 'ContentType',
  Network = 'Network',
}
