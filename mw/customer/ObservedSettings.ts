/*
 * Wraps the settings object of a profile: getters read single values from it, and setProperty is
 * the one way here to change them. A real change is announced to listeners with full copies from
 * before and after it. Nothing in this class talks to the back office, so a subclass has to save a
 * value there before it calls setProperty.
 */
import {EventEmitter} from '@/foundation/events';
import {mw} from '@/mw/mw';
import {PinState} from './PinState';
import {ProfileEvent, type ProfileEvents} from './ProfileEvent';
import type {ProfileSettings} from './profileSettings';

/** The settings of a profile, as others read them and follow their changes. */
export abstract class ObservedSettings extends EventEmitter<ProfileEvents> {
  /**
   * The object is kept, not copied, and setProperty writes into it.
   */
  constructor(private readonly properties: ProfileSettings) {
    super();
  }

  getProperties(): ProfileSettings {
    // A shallow copy: the map of ratings inside is still the shared one.
    return {...this.properties};
  }

  /** On this device only. */
  setProperty<Key extends keyof ProfileSettings>(key: Key, value: ProfileSettings[Key]): void {
    // Compared by identity, so a new map of ratings with the same content counts as a change.
    if (this.properties[key] === value) return;
    // Has to be copied before the write, or both sides of the event would show the new value.
    const from = this.getProperties();
    this.properties[key] = value;
    this.notify(ProfileEvent.PropertiesChange, {from, to: this.getProperties(), key});
  }

  get name(): string {
    return this.properties.name;
  }

  get avatarUri(): string {
    return this.properties.avatarUri;
  }

  get uiLanguage(): string {
    return this.properties.uiLanguage;
  }

  get audioLanguage(): string {
    return this.properties.audioLanguage;
  }

  get subtitleLanguage(): string {
    return this.properties.subtitleLanguage;
  }

  get yearOfBirth(): number {
    return this.properties.yearOfBirth;
  }

  /** Without a year of birth so high that no age limit applies. */
  get age(): number {
    // Counts calendar years only. In 2030 someone born in 2000 is 30 from January on, and the -1
    // of a missing year gives 2031.
    return new Date().getFullYear() - this.yearOfBirth;
  }

  get pinState(): PinState {
    return this.properties.pinState;
  }

  get isPinRequired(): boolean {
    return this.pinState === PinState.ProfilePinRequired;
  }

  get dateFormat(): string {
    return this.properties.dateFormat;
  }

  get timeFormat(): string {
    return this.properties.timeFormat;
  }

  get uiColor(): string {
    return this.properties.uiColor;
  }

  get ccEnabled(): boolean {
    return this.properties.ccEnabled;
  }

  /** The viewer's choice counts only where it can be seen and changed. */
  get protectAdultContent(): boolean {
    return mw.configuration.enabledProtectAdultContentToggle
      ? this.properties.protectAdultContent
      : mw.configuration.enabledProtectAdultContentByDefault;
  }

  get isPCEnabled(): boolean {
    return this.properties.isPCEnabled;
  }

  get showAdultContent(): boolean {
    return this.properties.showAdultContent;
  }

  get blockUnratedEvents(): boolean {
    return this.properties.blockUnratedEvents;
  }

  get blockUnratedMovies(): boolean {
    return this.properties.blockUnratedMovies;
  }

  get pcRatings(): ProfileSettings['pcRatings'] {
    return this.properties.pcRatings;
  }
}
