/*
 * Leads from the list of profiles to a session that runs with one of them. A choice passes through
 * `enter`, which asks for a PIN where one is needed and otherwise lets `take` set the profile.
 * `take` handles failures alone; after a success `onSwitchFinished` carries on and renews styling,
 * menu and consents, in that order. Failures along the way end in `profileSwitchError`, and
 * closing that error leads back to the session or to the choice.
 */
import {AppState} from '@/components/app/AppState';
import {StylesUpdater} from '@/components/kit/styling';
import {DateUtils} from '@/foundation/core/dates';
import {toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';
import type {ProfileChange} from '@/mw/customer/CustomerEvent';
import {findPresentProfile} from '@/mw/customer/findPresentProfile';
import {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {mark} from '@/mw/startup/marks';
import {appTag, type AppStore} from './AppStore';
import type {Entrance} from './Entrance';

/** The choice of the first profile, and the switches to others. */
export class Profiles {
  /** What the operator has published last; a running session takes it on at its next switch. */
  lastStyling: StylingRecord | null = null;
  /** When the profiles to choose from were new. */
  private offeredAt: number | undefined;

  constructor(
    private readonly store: AppStore,
    private readonly entrance: Entrance,
  ) {}

  readonly askForChoice = (): void => {
    // Each new offer restarts the minute that `choose` allows for the list.
    this.offeredAt = Date.now();
    this.store.enter(AppState.LoadingProfileChange, {
      isChoosingProfile: true,
      profileToUnlock: undefined,
      isShowingAppStoreBanner: mw.configuration.blockedMobileWebApp && mw.customer.profiles.length > 1,
    });
  };

  readonly askForPin = (profile: unknown): void => {
    // Anything but a `Profile` is ignored and the state stays as it is.
    if (!(profile instanceof Profile)) return;
    this.store.enter(AppState.LoadingProfileChange, {isChoosingProfile: false, profileToUnlock: profile});
  };

  readonly choose = (id: string): void => {
    const {offeredAt} = this;
    // A pick after 20 seconds is looked up in the list at hand; from a full minute on,
    // `findPresentProfile` is asked instead. The same holds for a pick without any offer before
    // it: the list at hand will do.
    if (offeredAt === undefined || DateUtils.getAge(offeredAt) < DateUtils.msInMin)
      return this.enter(mw.customer.profiles.find(profile => profile.id === id));
    // A television may have offered them all night.
    this.store.enter(AppState.LoadingProfileChange, {isChoosingProfile: false});
    const isOvertaken = this.store.watch();
    // If no profile comes back, `enter` offers the choice again, which also renews `offeredAt`.
    void findPresentProfile(id).then(profile => isOvertaken() || this.enter(profile));
  };

  private enter(profile: Profile | undefined): void {
    if (!profile) return this.askForChoice();
    mark('profileSelected');
    if (profile.isPinRequired) this.askForPin(profile);
    else void this.take(profile);
  }

  /**
   * The profile is read from the store before `take` clears it there, so each PIN serves one
   * attempt.
   */
  readonly unlock = (pin: string): void => void this.take(this.store.values.profileToUnlock, pin);

  private async take(profile: Profile | undefined, pin?: string): Promise<void> {
    this.store.set({isChoosingProfile: false, profileToUnlock: undefined});
    const isOvertaken = this.store.watch();
    try {
      await mw.customer.setProfile(profile, pin);
    } catch (error) {
      Log.error(appTag, 'Error authorizing profile: ', error);
      if (!isOvertaken()) this.onSwitchFailed(error);
    }
  }

  readonly onSwitchStarted = (): void => {
    // Without a current profile this is the first choice, not a switch, and the state is left
    // alone.
    if (mw.customer.currentProfile) this.store.enter(AppState.LoadingProfileChange);
  };

  readonly onSwitchFinished = async ({from, to}: ProfileChange): Promise<void> => {
    const {store, entrance} = this;
    if (!mw.customer.currentProfile) return this.replaceRemoved();
    // The same profile again needs no new menu or consents; it is enough to leave the loading
    // state, if that is where the store is.
    if (from && from === to) {
      if (store.values.state === AppState.LoadingProfileChange) store.enter(AppState.Ready);
      return;
    }
    const {signal} = store.start;
    const isOvertaken = store.watch();
    try {
      StylesUpdater.update(this.lastStyling);
      const builtIn = await mw.cms.getBuiltInMainMenu();
      // Only the end of the start stops the work here. A mere change of state does not, since the
      // former profile's menu has to go in any case.
      if (signal.aborted) return;
      // Must come before the fetch: `forgetMenu` also invalidates menu requests under way, and
      // would discard the new one.
      entrance.forgetMenu(builtIn);
      await entrance.fetchMenuInTime();
      // This step enters `Ready` or `Consents`; without it the switch would stay in its loading
      // state.
      if (!isOvertaken()) await entrance.checkNewConsents();
    } catch (error) {
      if (!isOvertaken()) this.onSwitchFailed(error);
    }
  };

  private replaceRemoved(): void {
    // A single remaining profile is entered without asking. None, or two and more, lead to the
    // choice.
    const [last, other] = mw.customer.profiles;
    if (last && !other) this.enter(last);
    else this.askForChoice();
  }

  readonly onSwitchFailed = (error: unknown): void =>
    this.store.enter(AppState.LoadingProfileChange, {profileSwitchError: toError(error)});

  readonly closeSwitchError = (): void => {
    this.store.set({profileSwitchError: undefined});
    // After a failed switch the former profile may still be current, and its session goes on. With
    // none there is nothing to return to.
    if (mw.isInitialized && mw.customer.currentProfile) this.store.enter(AppState.Ready);
    else this.askForChoice();
  };
}
