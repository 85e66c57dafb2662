import type {Account, EventRecording, Profile, Recording} from '../../accounts/Account.ts';
import type {Asset} from '../../catalogue/Asset.ts';
import type {Programme} from '../../catalogue/guide.ts';
import type {Product} from '../../catalogue/products.ts';
import type {Viewer} from '../door.ts';
import type {Arguments} from '../parse.ts';

/** A work is two titles: one on demand, with contents, and one in the guide, with events. */
export interface Title {
  asset: Asset;
  isBroadcast: boolean;
}

/** A plan, or a product as it is sold for one title or programme. */
export interface Sale {
  product: Product;
  asset?: Asset;
  programme?: Programme;
}

export interface Category {
  id: string;
  name: string;
  ordinal?: number;
  children?: Category[];
  isAdult?: boolean;
  /** The kind of row that the client fills itself. */
  special?: string;
  /** The customer's own recordings. */
  isPersonal?: boolean;
  /** Ids of categories, by the link's qualifier. */
  links?: Record<string, string>;
}

type Alert = {id: string; infos: Record<string, unknown>[]};

/** What stands behind a resource of each type. */
export interface Items {
  Root: undefined;
  /** The index of its station. */
  Channel: number | 'virtual';
  ChannelLocation: number;
  Policy: string;
  Event: Programme;
  Title: Title;
  Content: {id: string; asset: Asset; programme?: Programme; recording?: EventRecording};
  /** `relationOrdinal` belongs to the way by which the series or season was reached. */
  Series: {asset: Asset; relationOrdinal?: number | undefined};
  Category: Category;
  Product: Sale;
  Customer: Account;
  Profile: Profile;
  Cpe: Account['devices'][number];
  Recording: Recording;
  RecordedTitle: Title;
  Message: Alert;
  CAP: Alert;
  CAPInfo: Record<string, unknown>;
}

export type TypeName = keyof Items;

export interface Resource<Type extends TypeName = TypeName> {
  type: Type;
  item: Items[Type];
}

export type Props<Item> = Record<string, (item: Item, viewer: Viewer) => unknown>;

export interface Relation<Item> {
  type: TypeName;
  members: (item: Item, viewer: Viewer) => Resource[];
}

/** It may answer with another resource than its own, such as the one that it has made. */
export type Action<Item> = (item: Item, args: Arguments, viewer: Viewer) => Resource | void;

export interface Definition<Item> {
  id: (item: Item) => string;
  byId?: (id: string, viewer: Viewer) => Item | undefined;
  props: Props<Item>;
  relations?: Record<string, Relation<Item>>;
  actions?: Record<string, Action<Item>>;
}

export const to = <Item, Type extends TypeName>(
  type: Type,
  list: (item: Item, viewer: Viewer) => Items[Type][],
): Relation<Item> => ({
  type,
  members: (owner, viewer) => list(owner, viewer).map(item => ({type, item})),
});

export const present = <T>(...items: (T | undefined)[]) => items.filter(item => item !== undefined);

/** The ends of what has no window. */
export const longAgo = '2000-01-01T00:00:00Z';
export const farAhead = '2100-01-01T00:00:00Z';

export const aliases = (Value: string, type = 'VodBackOfficeId') => ({Alias: [{type, Value}]});
