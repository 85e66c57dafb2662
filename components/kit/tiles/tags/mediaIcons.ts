/*
 * Defines which tags and icons a tile may show, the default choice and limits, and the picker that
 * applies them. Code with the rules for a kind of media creates a picker from the options, offers
 * tags and icons in order of importance, each with a condition, and reads the outcome from picked.
 * The lists here only filter; the order of the offers decides what wins a limited place.
 */
import {IconType} from '@/components/kit/icons/IconType';
import {dimensions} from '@/foundation/ui/dimensions';
import {TagTypes, type Tag} from './Tags';

export interface TileIcon {
  type: IconType;
  color?: string | undefined;
}

/** What a tile shows beside its texts. */
export interface MediaIcons {
  tags: Tag[];
  icons: TileIcon[];
}

/**
 * A function rather than a constant, because the picker pushes into the arrays and each one needs
 * its own.
 */
export const emptyMediaIcons = (): MediaIcons => ({tags: [], icons: []});

/** Which ones there may be; the rules of each kind of media give the order. */
export const availableTileIcons: readonly IconType[] = [
  IconType.ParentalControl,
  IconType.Check,
  IconType.ScheduledRecordDot,
  IconType.RecordingDot,
  IconType.CompletedRecordDot,
  IconType.FailedRecording,
  IconType.Restart,
  IconType.Series,
  IconType.IsDeleteProtected,
];
export const maxTileIcons = availableTileIcons.length;

export const availableTileTags: readonly TagTypes[] = [
  TagTypes.PurchasablePpv,
  TagTypes.PurchasedPpv,
  TagTypes.Now,
  TagTypes.LiveBroadcastNow,
  TagTypes.LiveBroadcastFuture,
  TagTypes.New,
  TagTypes.NewRecording,
  TagTypes.DateTime,
  TagTypes.PcRating,
];
export const maxTileTags = availableTileTags.length;

const without = <T>(excluded: readonly T[], from: readonly T[]): T[] =>
  from.filter(type => !excluded.includes(type));

export const excludeTileIcons = (excluded: readonly IconType[], from = availableTileIcons): IconType[] =>
  without(excluded, from);
export const excludeTileTags = (excluded: readonly TagTypes[], from = availableTileTags): TagTypes[] =>
  without(excluded, from);

export const defaultTileIcons = availableTileIcons;
/**
 * Seven of the nine available tags; a caller who wants a rating or a date has to include it.
 */
export const defaultTileTags: readonly TagTypes[] = excludeTileTags([TagTypes.PcRating, TagTypes.DateTime]);
export const defaultMaxTileIcons = 1;
export const defaultMaxTileTags = 1;
export const tileIconSize = dimensions.icon.xxsmall;

export interface MediaIconsOptions {
  includeTags?: readonly TagTypes[] | undefined;
  includeIcons?: readonly IconType[] | undefined;
  /** A negative number sets no limit. */
  maxTags?: number | undefined;
  maxIcons?: number | undefined;
  isBlocked?: boolean | undefined;
  /** In place of the event's own answer whether it is on. */
  isEventLive?: boolean | undefined;
  isActiveLiveEvent?: boolean | undefined;
}

/** Takes what applies, in the order in which it is offered, until there is enough. */
export class MediaIconsPicker {
  /**
   * Filled by the calls below and not reset, so each item needs a picker of its own.
   */
  readonly picked = emptyMediaIcons();
  private readonly includeTags: readonly TagTypes[];
  private readonly includeIcons: readonly IconType[];
  private readonly maxTags: number;
  private readonly maxIcons: number;

  constructor(options: MediaIconsOptions) {
    this.includeTags = options.includeTags ?? defaultTileTags;
    this.includeIcons = options.includeIcons ?? defaultTileIcons;
    // Only undefined or null falls back to the default: a limit of 0 is kept and lets nothing in.
    this.maxTags = options.maxTags ?? defaultMaxTileTags;
    this.maxIcons = options.maxIcons ?? defaultMaxTileIcons;
  }

  /**
   * The condition is asked last, so it does not run for a tag that is excluded or has no room.
   * With a limit of 1 and New offered before Now, New is taken if it applies, and Now's condition
   * is then not evaluated. Duplicates are not filtered out, so a type should be offered under
   * conditions that cannot both hold.
   */
  tag(tag: Tag, applies: () => boolean | undefined): this {
    const {tags} = this.picked;
    const hasRoom = this.maxTags < 0 || tags.length < this.maxTags;
    if (hasRoom && this.includeTags.includes(tag.type) && applies()) tags.push(tag);
    return this;
  }

  icon(type: IconType, applies: () => boolean | undefined): this {
    const {icons} = this.picked;
    const hasRoom = this.maxIcons < 0 || icons.length < this.maxIcons;
    // No colour is set, so TileIconsRow uses its focused or unfocused one.
    if (hasRoom && this.includeIcons.includes(type) && applies()) icons.push({type});
    return this;
  }
}
