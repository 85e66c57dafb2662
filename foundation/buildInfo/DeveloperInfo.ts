/*
 * Keeps keyed texts in a map and passes them to listeners when entries or the enabled flag change.
 * One shared instance is created on load, disabled, with the build text already in it.
 */
import {EventEmitter} from '@/foundation/events';
import {buildInfo} from './buildInfo';

export interface DeveloperInfoEntry {
  key: string;
  body: string;
}

/** What the overlay of developer mode lists. Announces "change" with the entries, none while disabled. */
export class DeveloperInfo extends EventEmitter<{change: DeveloperInfoEntry[]}> {
  private readonly entries = new Map<string, string>();
  private enabled = false;

  /**
   * Field initialisers run once `super()` returns, so `addEntry` and the map are ready here.
   */
  constructor(buildText = buildInfo.readable) {
    super();
    this.addEntry('build_info', buildText);
  }

  readonly enable = (): void => this.setEnabled(true);

  readonly disable = (): void => this.setEnabled(false);

  readonly isEnabled = (): boolean => this.enabled;

  /** An entry that is already there keeps its place. */
  readonly addEntry = (key: string, body: string): this => {
    this.entries.set(key, body);
    this.notifyChange();
    return this;
  };

  readonly removeEntry = (key: string): boolean => {
    const removed = this.entries.delete(key);
    // Announced even when the key was not there.
    this.notifyChange();
    return removed;
  };

  /**
   * Builds new objects on each call, so a listener cannot alter the map through them.
   */
  readonly getEntries = (): DeveloperInfoEntry[] =>
    this.enabled ? Array.from(this.entries, ([key, body]) => ({key, body})) : [];

  notifyChange(): void {
    this.notify('change', this.getEntries());
  }

  private setEnabled(enabled: boolean): void {
    // Repeating the current setting announces nothing.
    if (this.enabled === enabled) return;
    this.enabled = enabled;
    this.notifyChange();
  }
}

export const developerInfo = new DeveloperInfo();
