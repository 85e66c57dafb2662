import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {SortLiveEventsBy} from '@/foundation/domain';
import {
  isJsonObject,
  toArray,
  toNumber,
  toObject,
  toOptionalText,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {isSpecialFilterOffered} from './isSpecialFilterOffered';
import {isSpecialFilter, SpecialFilter, type CMSFilter} from './model/CMSFilter';
import {
  Component,
  ComponentDataSourceType,
  ComponentType,
  isComponentSupportingAutoRefresh,
  type ComponentDataSource,
  type ComponentSettings,
  type FeedbackReason,
  type PageImage,
} from './model/Component';
import {dateRangeFilterParameter} from './model/dateRangeFilterParameter';
import {nodeAlias} from './nodeAlias';

const TAG = 'PageMapper';

interface Source {
  type: unknown;
  references: readonly unknown[];
  settings: JsonObject;
}

/** A component's own data and where its content comes from. */
interface Parts {
  type: ComponentType;
  data: JsonObject;
  source: Source;
  extraData: string;
}

interface Parsed {
  dataSource: ComponentDataSource;
  settings?: ComponentSettings;
}

type Parse = (parts: Parts) => Parsed | undefined;

const filterSourceTypes = [
  ComponentDataSourceType.Filter,
  ComponentDataSourceType.Filters,
  ComponentDataSourceType.Node,
  ComponentDataSourceType.Nodes,
  ComponentDataSourceType.SpecialFilter,
] as const;

const daysAhead: Partial<Record<ComponentType, number>> = {
  [ComponentType.SwimlaneLiveEvents]: 7,
  [ComponentType.SwimlaneSports]: 365,
};

const refuse = (type: string, reason: string, ...details: unknown[]): undefined => {
  Log.error(TAG, `Component of type ${type} with ${reason}`, ...details);
};

function getDateWindow(days: number): Record<string, string> {
  const now = new Date();
  const end = DateUtils.addDays(now, days);
  return {
    ...dateRangeFilterParameter('startTime', now, end),
    ...dateRangeFilterParameter('endTime', now, end),
  };
}

/** A television shows one page for weeks: the window begins on the day on which somebody asks for it. */
function withDateWindow(settings: ComponentSettings, type: ComponentType): ComponentSettings {
  const days = daysAhead[type];
  if (days === undefined) return settings;
  return {
    ...settings,
    get filterParameters() {
      return getDateWindow(days);
    },
    sorting: {type: SortLiveEventsBy.startTime, ascending: true},
  };
}

/** Special filters that are not offered to the customer are left out; a special one in front stands alone. */
function readFilters({type, references, settings}: Source, cacheTimeInMinutes: number): CMSFilter[] {
  const isNode = type === ComponentDataSourceType.Node || type === ComponentDataSourceType.Nodes;
  const filters = references
    .map(toText)
    .filter(value => !isSpecialFilter(value) || isSpecialFilterOffered(value))
    .map(value => ({
      value,
      ...(isNode && {aliasType: nodeAlias}),
      cacheTimeInMinutes,
      isPersonal: Boolean(settings['isPersonalized']),
      isSpecial: isSpecialFilter(value),
    }));
  return filters[0]?.isSpecial ? filters.slice(0, 1) : filters;
}

const parseFilterBased: Parse = ({type, data, source}) => {
  const isOsSdk = source.type === ComponentDataSourceType.OsSdk;
  if (!source.references.length && !isOsSdk) return refuse(type, 'no references');
  const sourceType = filterSourceTypes.find(known => known === source.type);
  if (!sourceType && !isOsSdk) return refuse(type, `invalid dataSource type: ${String(source.type)}`);

  const autoRefreshTimeInMinutes = isComponentSupportingAutoRefresh(type)
    ? toNumber(data['autoRefreshTimeInMinutes'])
    : 0;
  const cacheTimeInMinutes =
    autoRefreshTimeInMinutes > 0 ? 0 : toNumber(source.settings['cacheTimeInMinutes']);
  const settings = withDateWindow({...data, autoRefreshTimeInMinutes}, type);

  if (!sourceType) {
    const parameters = toText(source.settings['parameters']);
    const filter = {value: SpecialFilter.OsSdk, cacheTimeInMinutes, isPersonal: false, isSpecial: true};
    return {
      dataSource: {type: ComponentDataSourceType.SpecialFilter, filters: [filter]},
      settings: {
        ...settings,
        directPlayback: true,
        ...(parameters && {osSdkParameters: JSON.parse(parameters)}),
      },
    };
  }
  const filters = readFilters(source, cacheTimeInMinutes);
  return filters.length ? {dataSource: {type: sourceType, filters}, settings} : undefined;
};

/** Gives the one reference that a menu or a text needs. */
function readReference(
  {type, source}: Parts,
  expected: ComponentDataSourceType.Menu | ComponentDataSourceType.Content,
): string | undefined {
  if (!source.references.length) return refuse(type, 'no references');
  if (source.type !== expected) return refuse(type, `invalid dataSource type: ${String(source.type)}`);
  return toText(source.references[0]);
}

const parseMenu: Parse = parts => {
  const menuSlug = readReference(parts, ComponentDataSourceType.Menu);
  if (menuSlug === undefined) return undefined;
  return {dataSource: {type: ComponentDataSourceType.Menu, menuSlug}, settings: parts.data};
};

const parseTextBox: Parse = parts => {
  const data = readReference(parts, ComponentDataSourceType.Content);
  return data === undefined ? undefined : {dataSource: {type: ComponentDataSourceType.Content, data}};
};

const readWelcomeSettings = ({images, showSignUpSignInButton = true}: JsonObject) => ({
  images: toArray(images).filter((image): image is PageImage => isJsonObject(image)),
  showSignUpSignInButton: Boolean(showSignUpSignInButton),
});

const parseLegacyWelcomePage: Parse = ({type, data, extraData}) => {
  const {header, description} = data;
  if (typeof header !== 'string' || typeof description !== 'string') {
    return refuse(type, 'invalid data:', header, description);
  }
  const shown = {header, description, ...readWelcomeSettings(data), link: extraData};
  return {dataSource: {type: ComponentDataSourceType.LegacyWelcomePage, ...shown}};
};

const parseWelcomePage: Parse = ({type, data}) => {
  const {header, richTextDescription, qrCodeUri} = data;
  if (typeof header !== 'string' || typeof richTextDescription !== 'string') {
    return refuse(type, 'invalid data:', header, richTextDescription);
  }
  const shown = {header, richTextDescription, ...readWelcomeSettings(data), link: toOptionalText(qrCodeUri)};
  return {dataSource: {type: ComponentDataSourceType.WelcomePage, ...shown}};
};

const isFeedbackReason = (reason: unknown): reason is FeedbackReason => isJsonObject(reason);

const parseFeedbackPage: Parse = ({data}) => ({
  dataSource: {
    type: ComponentDataSourceType.FeedbackPage,
    feedbackReasons: toArray(data['feedbackReasons']).filter(isFeedbackReason),
  },
});

const skip: Parse = ({type}) => {
  Log.info(TAG, `Parsing component of type ${type} not implemented yet!`);
  return undefined;
};

const parses: Partial<Record<ComponentType, Parse>> = {
  [ComponentType.DynamicBanner]: () => ({dataSource: {type: ComponentDataSourceType.None}}),
  [ComponentType.Swimlane]: parseFilterBased,
  [ComponentType.Grid]: parseFilterBased,
  [ComponentType.SwimlaneWithHighlightedBanner]: parseFilterBased,
  [ComponentType.Hotspot]: parseFilterBased,
  [ComponentType.SwimlaneReels]: parseFilterBased,
  [ComponentType.SwimlaneLiveEvents]: parseFilterBased,
  [ComponentType.SwimlaneSports]: parseFilterBased,
  [ComponentType.HeroBanner]: parseFilterBased,
  [ComponentType.GridMenu]: parseMenu,
  [ComponentType.SwimlaneMenu]: parseMenu,
  [ComponentType.TextBox]: parseTextBox,
  [ComponentType.LegacyWelcomePage]: parseLegacyWelcomePage,
  [ComponentType.WelcomePage]: parseWelcomePage,
  [ComponentType.FeedbackPage]: parseFeedbackPage,
  [ComponentType.Banner]: skip,
  [ComponentType.SwimlaneBanner]: skip,
};

/** Reads a component with a data source of its own. One that cannot be shown gives nothing. */
export function parseComponent(json: unknown): Component | undefined {
  const {type, title, data, dataSource, extraData} = toObject(json);
  const known = Object.values(ComponentType).find(each => each === type);
  if (!known || !isJsonObject(dataSource) || typeof data === 'string') return undefined;
  const source = {
    type: dataSource['type'],
    references: toArray(dataSource['references']),
    settings: toObject(dataSource['settings']),
  };
  try {
    const parsed = parses[known]?.({type: known, data: toObject(data), source, extraData: toText(extraData)});
    return parsed && new Component({title: toText(title), type: known, ...parsed});
  } catch (error) {
    // One broken row must not take the page down.
    return refuse(known, 'unreadable data:', error);
  }
}
