/*
 * Stands in for the download engine with one map of records for each namespace. `initialize`
 * selects the map that the other operations work on; before it, they use one that is not listed in
 * `stores`. Nothing advances by itself, so a test calls `change` to move a record on and send the
 * event.
 */
import {deviceEvents} from '@/platform/deviceEvents';
import type {
  DownloadProperties,
  NativeDownload,
  NativeDownloadChange,
  NativeDownloadsModule,
} from '../NativeDownloadsModule';

/** Keeps the records of downloads in memory; a test moves them on with `change`. */
export class FakeDownloads implements NativeDownloadsModule {
  /**
   * Keyed by namespace; a user who is initialized again finds the earlier records.
   */
  readonly stores = new Map<string, Map<string, NativeDownload>>();
  readonly restarted: string[] = [];
  mediaDescription = '{"audioTracks": [], "videoTracks": [], "textTracks": []}';
  private records = new Map<string, NativeDownload>();

  constructor(private readonly events: Pick<typeof deviceEvents, 'emit'> = deviceEvents) {}

  /** Also tells the application, as the engine does when a download moves on. */
  change(change: NativeDownloadChange): void {
    const record = this.records.get(change.id);
    if (record) {
      // `??` keeps what the change leaves out but lets 0 through, so an `error` of 0 clears the
      // last code.
      record.progress = change.progress ?? record.progress;
      record.status = change.status ?? record.status;
      record.data.errorCode = change.error ?? record.data.errorCode;
    }
    // Sent even when no record has that id.
    this.events.emit('downloadChanged', change);
  }

  async initialize(namespace: string): Promise<void> {
    this.records = this.stores.get(namespace) ?? new Map<string, NativeDownload>();
    this.stores.set(namespace, this.records);
  }

  async startDownload(download: NativeDownload): Promise<void> {
    // Cloned here and in `getDownloads`, so later edits to a caller's object do not reach the
    // record.
    this.records.set(download.id, structuredClone(download));
  }

  async removeDownloads(ids: string[]): Promise<void> {
    for (const id of ids) this.records.delete(id);
  }

  async restartDownload(id: string): Promise<void> {
    this.restarted.push(id);
  }

  async getDownloads(): Promise<NativeDownload[]> {
    return structuredClone([...this.records.values()]);
  }

  async getMediaDescription(): Promise<string> {
    return this.mediaDescription;
  }

  async setDownloadProperties(id: string, properties: DownloadProperties): Promise<void> {
    const record = this.records.get(id);
    // Unlike `removeDownloads`, which passes over unknown ids, this rejects.
    if (!record) throw new TypeError(`No download ${id}`);
    Object.assign(record.data, properties);
  }
}
