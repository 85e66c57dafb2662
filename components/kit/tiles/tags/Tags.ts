import {IconType} from '@/components/kit/icons/IconType';

export enum TagTypes {
  LiveBroadcastNow = 'LiveBroadcastNow',
  LiveBroadcastFuture = 'LiveBroadcastFuture',
  Now = 'Now',
  New = 'New',
  PurchasablePpv = 'PurchasablePpv',
  PurchasedPpv = 'PurchasedPpv',
  NewRecording = 'NewRecording',
  /** This and the next one come with their text. */
  DateTime = 'DateTime',
  PcRating = 'PcRating',
}

export enum TagPosition {
  /** On a poster, from its left edge on. */
  Poster = 'poster',
  Title = 'title',
  Default = 'default',
  Details = 'details',
}

export interface Tag {
  type: TagTypes;
  /** In place of the type's own text. */
  customText?: string | undefined;
  /** Before the text. */
  iconType?: IconType | undefined;
  /** Where the tag has round ends. */
  roundTagsPositions?: readonly TagPosition[] | undefined;
}

const roundTagsPositions = [TagPosition.Title, TagPosition.Default];

export const Tags = {
  now: {type: TagTypes.Now, roundTagsPositions},
  liveBroadcastNow: {type: TagTypes.LiveBroadcastNow, roundTagsPositions},
  liveBroadcastFuture: {type: TagTypes.LiveBroadcastFuture, roundTagsPositions},
  new: {type: TagTypes.New, roundTagsPositions},
  purchasablePpv: {type: TagTypes.PurchasablePpv, iconType: IconType.PpvDolar, roundTagsPositions},
  purchasedPpv: {type: TagTypes.PurchasedPpv, iconType: IconType.PpvPlay, roundTagsPositions},
  newRecording: {type: TagTypes.NewRecording},
  pcRating: {type: TagTypes.PcRating},
} satisfies Record<string, Tag>;
