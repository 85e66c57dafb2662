import type {EventEmitter} from '@/foundation/events';
import {ownedFilters, SpecialFilter, type CMSFilter} from '@/mw/cms/model/CMSFilter';

export enum MetaEvent {
  /** What lists show has changed somewhere else. */
  Update = 'Update',
  /** Nobody ever hears of it. */
  None = 'None',
}

export enum MetaEventType {
  ContinueWatchingChanged = 'ContinueWatchingChanged',
  PCSettingsChanged = 'PCSettingsChanged',
  WatchListChanged = 'WatchListChanged',
  PCSettingsRefreshed = 'PCSettingsRefreshed',
  PPVStateChanged = 'PPVStateChanged',
  OwnedChanged = 'OwnedChanged',
  AutoRefresh = 'AutoRefresh',
  None = 'None',
}

/** What a list does about a change. */
export enum MetaEventAction {
  /** Fetch anew: it may hold other items now. */
  Change = 0,
  /** Draw the items again: their state may be another. */
  Refresh = 1,
}

/** A row of a page whose time for new content has come. */
export interface AutoRefreshComponent {
  /** The navigation object of its screen: several pages may be open, one over the other. */
  page?: unknown;
  /** Its place on the page. */
  row: number;
  type: string;
  id: string;
  autoRefreshTimeInMinutes: number;
}

export interface MetaEventPayload {
  metaEventType: MetaEventType;
  metaEventAdditionalParams?: {autoRefreshComponents?: readonly AutoRefreshComponent[]} | undefined;
}

export type MetaEventActions = Partial<Record<MetaEventType, MetaEventAction>>;

export type MetaEvents = Record<MetaEvent, MetaEventPayload>;

/** How a list takes part in the changes: its props under the names that rows and lists have for them. */
export interface DataEvents {
  dataEventsActions: MetaEventActions;
  dataEventName: MetaEvent;
  dataEventsEmitter: EventEmitter<MetaEvents>;
}

const defaultActions: MetaEventActions = {
  [MetaEventType.WatchListChanged]: MetaEventAction.Refresh,
  [MetaEventType.PCSettingsChanged]: MetaEventAction.Change,
  [MetaEventType.PCSettingsRefreshed]: MetaEventAction.Refresh,
  [MetaEventType.PPVStateChanged]: MetaEventAction.Refresh,
  [MetaEventType.AutoRefresh]: MetaEventAction.Change,
};

const ownListActions = new Map<string, MetaEventActions>([
  [SpecialFilter.WatchList, {[MetaEventType.WatchListChanged]: MetaEventAction.Change}],
  [SpecialFilter.ContinueWatching, {[MetaEventType.ContinueWatchingChanged]: MetaEventAction.Change}],
  ...ownedFilters.map((filter): [string, MetaEventActions] => [
    filter,
    {[MetaEventType.OwnedChanged]: MetaEventAction.Change},
  ]),
]);

export const getActionsForFilter = (filter?: Pick<CMSFilter, 'value'> | null): MetaEventActions => ({
  ...defaultActions,
  ...ownListActions.get(filter?.value ?? ''),
});

/** The rows whose very content a change concerns. */
export const getSpecialFilterTypeFromMetaEvent = ({
  metaEventType,
}: MetaEventPayload): SpecialFilter | undefined => {
  if (metaEventType === MetaEventType.ContinueWatchingChanged) return SpecialFilter.ContinueWatching;
  return metaEventType === MetaEventType.WatchListChanged ? SpecialFilter.WatchList : undefined;
};
