import type {ComponentOrientation} from '@/foundation/domain';
import type {CMSFilter} from './CMSFilter';

export enum ComponentType {
  CorvanaNode = 'corvana_node',
  Content = 'content',
  Custom = 'custom',
  Filterng = 'filterng',
  Menu = 'menu',
  Swimlane = 'swimlane',
  Grid = 'grid',
  SwimlaneWithHighlightedBanner = 'swimlane-highlighted-banner',
  GridMenu = 'grid-menu',
  SwimlaneMenu = 'swimlane-menu',
  Hotspot = 'hotspot',
  Banner = 'banner',
  SwimlaneBanner = 'swimlane-banner',
  DynamicBanner = 'dynamic-banner',
  HeroBanner = 'hero-banner',
  SwimlaneLiveEvents = 'swimlane-live-events',
  SwimlaneSports = 'swimlane-sports',
  SwimlaneReels = 'swimlane-reels',
  TextBox = 'text-box',
  LegacyWelcomePage = 'welcome-screen',
  WelcomePage = 'welcome-page',
  FeedbackPage = 'feedback-page',
}

export enum ComponentDataSourceType {
  Filters = 'filters',
  Filter = 'filter',
  Nodes = 'nodes',
  Node = 'node',
  Content = 'content',
  Custom = 'custom',
  Menu = 'menu',
  Page = 'page',
  SpecialFilter = 'specialFilter',
  LegacyWelcomePage = 'legacyWelcomePage',
  WelcomePage = 'welcomePage',
  FeedbackPage = 'feedbackPage',
  OsSdk = 'osSdk',
  None = 'none',
}

const filterBasedTypes = [
  ComponentDataSourceType.Filter,
  ComponentDataSourceType.Filters,
  ComponentDataSourceType.Node,
  ComponentDataSourceType.Nodes,
  ComponentDataSourceType.SpecialFilter,
  ComponentDataSourceType.Custom,
] as const;

export interface FilterBasedDataSource {
  type: (typeof filterBasedTypes)[number];
  filters: CMSFilter[];
}

export interface MenuDataSource {
  type: ComponentDataSourceType.Menu;
  menuSlug: string;
}

interface ContentDataSource {
  type: ComponentDataSourceType.Content;
  /** A text box's rich text, or the data of a content item. */
  data: string;
  extraData?: string | undefined;
}

/** A picture of a page, as the CMS sent it. */
export interface PageImage {
  type?: string;
  url?: string;
  width?: number;
  height?: number;
  [member: string]: unknown;
}

interface LegacyWelcomePageDataSource {
  type: ComponentDataSourceType.LegacyWelcomePage;
  header: string;
  description: string;
  images: PageImage[];
  showSignUpSignInButton: boolean;
  link: string;
}

interface WelcomePageDataSource {
  type: ComponentDataSourceType.WelcomePage;
  header: string;
  richTextDescription: string;
  images: PageImage[];
  showSignUpSignInButton: boolean;
  /** Shown as a QR code. */
  link?: string | undefined;
}

export interface FeedbackReason {
  /** What the user reads. */
  name: string;
  /** What is reported. */
  reportedName: string;
  [member: string]: unknown;
}

interface FeedbackPageDataSource {
  type: ComponentDataSourceType.FeedbackPage;
  feedbackReasons: FeedbackReason[];
}

export type ComponentDataSource =
  | FilterBasedDataSource
  | MenuDataSource
  | ContentDataSource
  | LegacyWelcomePageDataSource
  | WelcomePageDataSource
  | FeedbackPageDataSource
  | {type: ComponentDataSourceType.None};

export type TileShape = 'circle' | 'rectangle';

/** The component's data as the CMS sent it, and what the page parser adds. */
export interface ComponentSettings {
  itemsLimit?: number;
  /** 0: the row is never refreshed by itself. */
  autoRefreshTimeInMinutes?: number;
  /** Encoded query parameters of the row's requests. Read them with each request: dates move on. */
  filterParameters?: Record<string, string>;
  sorting?: {type: string; ascending: boolean};
  directPlayback?: boolean;
  osSdkParameters?: unknown;
  orientation?: ComponentOrientation;
  showEpisodeTitle?: boolean;
  /** Of menu tiles. */
  tileShape?: TileShape;
  /** Of a row with a highlighted banner. */
  showName?: boolean;
  images?: PageImage[];
  /** Of banners; the times are seconds. */
  bannerRotation?: number;
  enabledVideoPlayback?: boolean;
  enabledAutoNextItemPlayback?: boolean;
  autoNextItemPlaybackTimeout?: number;
  showFullScreenIcon?: boolean;
  startMuted?: boolean;
  allowBackgroundPlayback?: boolean;
  [member: string]: unknown;
}

interface ComponentInit {
  title: string;
  type: ComponentType;
  dataSource: ComponentDataSource;
  settings?: ComponentSettings | undefined;
}

/** A row, grid, banner or text of a page. */
export class Component {
  title: string;
  type: ComponentType;
  dataSource: ComponentDataSource;
  settings?: ComponentSettings;

  constructor({title, type, dataSource, settings}: ComponentInit) {
    this.title = title;
    this.type = type;
    this.dataSource = dataSource;
    if (settings) this.settings = settings;
  }
}

/** The components of one area of a page. */
export class ComponentGroup {
  constructor(
    /** Name of the area. */
    public title: string,
    public components: Component[],
  ) {}
}

const autoRefreshedTypes: readonly string[] = [
  ComponentType.Swimlane,
  ComponentType.Grid,
  ComponentType.SwimlaneWithHighlightedBanner,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneSports,
];

export const isComponentSupportingAutoRefresh = (type: string): boolean => autoRefreshedTypes.includes(type);

export const isDataSourceFilterBased = (dataSource: {type: string}): dataSource is FilterBasedDataSource =>
  filterBasedTypes.some(type => type === dataSource.type);
