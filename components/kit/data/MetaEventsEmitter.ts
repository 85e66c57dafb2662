/*
 * Gathers events of the customer, the current profile, the main player, the catalog and the
 * auto-refresh emitter, and repeats them as `MetaEvent.Update` with a type that tells them apart.
 * Nothing is heard until `addListeners` is called, and `removeListeners` ends it. Lists get this
 * emitter from `getDataEventsForFilter`, together with the actions that tell them what to do for
 * each type. The profile is tracked apart from the other sources, because it can change while they
 * stay.
 */
import {CatalogEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import {mw} from '@/mw/mw';
import {PCChangeStatus} from '@/mw/parentalControl/PCChangeStatus';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {
  getActionsForFilter,
  MetaEvent,
  MetaEventType,
  type AutoRefreshComponent,
  type DataEvents,
  type MetaEventPayload,
  type MetaEvents,
} from './MetaEvent';

export enum AutoRefreshEvent {
  Refresh = 'refresh',
}

/** Pages tell here which of their rows are due for new content. */
export const autoRefreshEventEmitter = new EventEmitter<{
  [AutoRefreshEvent.Refresh]: readonly AutoRefreshComponent[];
}>();

/** Turns what happens in the application into the one event that lists follow. */
export class MetaEventsEmitter extends EventEmitter<MetaEvents> {
  /** They end at the very objects on which they began: a logout puts new ones in their place. */
  private subscriptions: (() => void)[] = [];
  /**
   * The profile that carries the two list listeners now. It is kept so that they can be taken off
   * again when another takes its place.
   */
  private profile: Profile | undefined;

  /**
   * A list can pass `MetaEvent.None` like any other name; it is dropped here, so no listener is
   * stored that would have to be removed.
   */
  public override on(event: MetaEvent, listener: (payload: MetaEventPayload) => void): void {
    if (event !== MetaEvent.None) super.on(event, listener);
  }

  public override once(event: MetaEvent, listener: (payload: MetaEventPayload) => void): void {
    if (event !== MetaEvent.None) super.once(event, listener);
  }

  public getDataEventsForFilter(filter?: Pick<CMSFilter, 'value'> | null): DataEvents {
    return {
      dataEventsActions: getActionsForFilter(filter),
      dataEventName: MetaEvent.Update,
      dataEventsEmitter: this,
    };
  }

  public addListeners(): void {
    // A second call would otherwise register every listener twice and leave the old modules
    // followed.
    this.removeListeners();
    const {customer, players, catalog} = mw;
    this.follow(customer, CustomerEvent.ProfileChangeFinished, this.onProfileChange);
    this.follow(customer, CustomerEvent.CurrentProfileRefreshed, this.onProfileChange);
    // `getProfile` is asked just when a profile is selected; until then the profile events wait
    // for `onProfileChange`.
    this.followProfile(customer.isProfileSelected() ? customer.getProfile() : undefined);
    this.follow(players.main, PlayerEvent.BookmarkUpdate, this.onContinueWatchingChange);
    this.follow(catalog, CatalogEvent.PCSettingsChanged, this.onPCSettingsChange);
    this.follow(catalog, CatalogEvent.PPVEventsStateRefreshedInEPG, this.onPPVStateChange);
    this.follow(catalog, CatalogEvent.OwnedChanged, this.onOwnedChange);
    this.follow(autoRefreshEventEmitter, AutoRefreshEvent.Refresh, this.onAutoRefresh);
  }

  public removeListeners(): void {
    for (const end of this.subscriptions) end();
    this.subscriptions = [];
    this.followProfile(undefined);
  }

  /**
   * `NoInfer` lets `source` alone decide the event map, so a wrong event name or listener is a
   * type error and does not widen the map.
   */
  private follow<Events extends object, Event extends keyof NoInfer<Events>>(
    source: EventEmitter<Events>,
    event: Event,
    listener: (payload: NoInfer<Events>[Event]) => void,
  ): void {
    source.on(event, listener);
    // Holds on to `source` and `listener` themselves, because `off` needs the same function that
    // `on` was given.
    this.subscriptions.push(() => source.off(event, listener));
  }

  /**
   * Takes the listeners off the old profile before it puts them on the new one, so being given the
   * same profile twice still leaves one registration. `undefined` just ends the following.
   */
  private followProfile(profile: Profile | undefined): void {
    this.profile?.off(ProfileEvent.WatchListChange, this.onWatchListChange);
    this.profile?.off(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
    this.profile = profile;
    profile?.on(ProfileEvent.WatchListChange, this.onWatchListChange);
    profile?.on(ProfileEvent.ContinueWatchingChange, this.onContinueWatchingChange);
  }

  private update(
    metaEventType: MetaEventType,
    metaEventAdditionalParams?: MetaEventPayload['metaEventAdditionalParams'],
  ): void {
    const payload: MetaEventPayload = {
      metaEventType,
      ...(metaEventAdditionalParams && {metaEventAdditionalParams}),
    };
    this.notify(MetaEvent.Update, payload);
  }

  private readonly onProfileChange = (change?: {to: Profile | undefined}): void => {
    // `CurrentProfileRefreshed` may come without a change; the profile and its lists are then left
    // as they are.
    if (!change) return;
    this.followProfile(change.to);
    // Another profile brings other lists, though neither profile has sent an event about them.
    this.onWatchListChange();
    this.onContinueWatchingChange();
  };
  private readonly onWatchListChange = () => this.update(MetaEventType.WatchListChanged);
  /**
   * Serves both the player's bookmark updates and the profile's own event. As an arrow field it
   * keeps `this` and stays one function per emitter, which `off` relies on.
   */
  private readonly onContinueWatchingChange = () => this.update(MetaEventType.ContinueWatchingChanged);
  private readonly onOwnedChange = () => this.update(MetaEventType.OwnedChanged);
  private readonly onPPVStateChange = () => this.update(MetaEventType.PPVStateChanged);
  /**
   * A status other than these two is passed over without an update.
   */
  private readonly onPCSettingsChange = (status: PCChangeStatus): void => {
    if (status === PCChangeStatus.NeedChange) this.update(MetaEventType.PCSettingsChanged);
    if (status === PCChangeStatus.NeedRefresh) this.update(MetaEventType.PCSettingsRefreshed);
  };
  private readonly onAutoRefresh = (autoRefreshComponents: readonly AutoRefreshComponent[]) =>
    this.update(MetaEventType.AutoRefresh, {autoRefreshComponents});
}
