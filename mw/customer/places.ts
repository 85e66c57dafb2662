import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {clone, doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  ContentType,
  isRecording,
  isTitle,
  MediaType,
  RecordingType,
  UpdateMediaParams,
} from '@/foundation/domain';
import {Reattempts} from '@/foundation/http/Reattempts';
import {getMediaDuration, viewedCompletelyShare} from '@/foundation/media/time';
import {toArray, toNumber, toObject, toText} from '@/foundation/utils/json';
import {promptExtra} from '@/mw/bo-proxy/bo/extra';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {getContentType} from '@/mw/playback/playbackUtils';
import {deviceStore} from '@/platform/keyValueStore';

const report = (error: unknown): void => Log.warn('places', 'A place could not be told or read', error);

/** How far a viewer has come in something. */
interface Place {
  type: string;
  id: string;
  /** Seconds. */
  position: number;
  /**
   * What the operator answers who has heard nothing from another device: his last word before, and what he was told since.
   * Absent where that word was never read: then the place that lies farther counts.
   */
  known?: number[] | undefined;
}

const prefixOf = (profileId: string): string => `place/${boProxy.sso.getIdentity().id}/${profileId}/`;

const keyOf = (profileId: string, media: MediaObject): string =>
  `${prefixOf(profileId)}${media.getType()}/${media.id}`;

function parse(text: string | null): Place | undefined {
  const {type, id, position, known} = toObject(JSON.parse(text ?? '{}'));
  if (!id) return undefined;
  const seconds = known === undefined ? undefined : toArray(known).map(each => toNumber(each));
  return {type: toText(type), id: toText(id), position: toNumber(position), known: seconds};
}

/** Enough of the media to speak of it. */
function nameMedia({type, id}: Place): MediaObject | undefined {
  switch (type) {
    case MediaType.Title:
      return new TitleObject(id);
    case MediaType.Event:
      return new EventObject(id, '', new TitleObject());
    case MediaType.Recording:
      return new RecordingObject(id, RecordingType.Single, '');
    default:
      return undefined;
  }
}

/** What the operator says, in a copy. */
async function ask(media: MediaObject): Promise<MediaObject> {
  const answer = clone(media);
  try {
    await mw.catalog.updateMedia(answer, UpdateMediaParams.Bookmarks);
    return answer;
  } catch (error) {
    if (isPassingError(error)) throw error;
    // One back office tells it only with the title or the recording itself.
    if (isRecording(media))
      return (await boProxy.bo.getRecordings({id: media.id, type: RecordingType.Single}))[0] ?? answer;
    return isTitle(media) ? boProxy.bo.getTitleById(media.id) : answer;
  }
}

/** As far as the back office would say that it has been watched. */
function moveBookmark(media: MediaObject, position: number): void {
  media.setLocalBookmark(position);
  const duration = getMediaDuration(media, getContentType(media) ?? ContentType.UNKNOWN) / 1000;
  media.isViewedCompletely = duration > 0 && position > viewedCompletelyShare * duration;
}

/** Whether the operator has heard of a place that counts more, from another device. */
const isOutdone = ({position, known}: Place, {bookmark, isViewedCompletely}: MediaObject): boolean =>
  bookmark > 0 &&
  (known ? !known.includes(Math.floor(bookmark)) : bookmark > position && !isViewedCompletely);

/**
 * Where viewers are in what they watch. A place is written down on the device before the operator is told, and crossed out
 * when he has answered. Until then it counts here over his word, and he is told again: when he can be reached, at the next
 * start, and when its viewer is back.
 */
export class Places {
  /** This page's own, also when the operator knows them. */
  private readonly noted = new Map<string, Place>();
  private readonly toldAt = new WeakMap<Place, number>();
  /** Left behind by an earlier page, or by another tab that may still tell them itself. */
  private readonly adopted = new WeakSet<Place>();
  private readonly beingTold = new Set<string>();
  private readonly reattempts = new Reattempts();
  private settled = Promise.resolve();

  /** All at once: the page may be about to close, or the profile to change. Rejects when he has to be told again. */
  keep(profileId: string, media: MediaObject, position: number): Promise<void> {
    const key = keyOf(profileId, media);
    const noted = this.noted.get(key);
    // What was told later than this media was read is his last word as well.
    const lastWord =
      media.readBookmark === undefined ? undefined : [media.readBookmark, noted?.position ?? 0];
    const known = this.findUntold(key) ? noted?.known : lastWord?.map(Math.floor);
    const type = media.getType();
    const place = {type, id: media.id, position, known: known && [...known, Math.floor(position)]};
    this.noted.set(key, place);
    deviceStore.setItem(key, JSON.stringify(place)).catch(report);
    moveBookmark(media, position);
    const telling = this.tell(key, media);
    this.settled = Promise.allSettled([this.settled, telling]).then(doNothing);
    return telling;
  }

  /** Until nothing is on its way to the operator. Never rejects. */
  settle(): Promise<void> {
    return this.settled;
  }

  /** What was left behind for the current profile. Never rejects. */
  async tellAll(): Promise<void> {
    try {
      const profile = mw.customer.currentProfile;
      if (!profile) return;
      const prefix = prefixOf(profile.id);
      const keys = (await deviceStore.getAllKeys()).filter(key => key.startsWith(prefix));
      for (const key of keys) {
        const place = await this.find(key, Date.now());
        const media = place && nameMedia(place);
        if (media) await this.tell(key, media, true).catch(report);
      }
      if (keys.length > 0) await profile.refreshContinueWatchingList();
    } catch (error) {
      report(error);
    }
  }

  /** Over an answer counts what the operator had not heard when he was asked. */
  async correct<Media extends MediaObject | null>(reading: Promise<Media>): Promise<Media> {
    const askedAt = Date.now();
    const media = await reading;
    if (media) await this.apply(media, askedAt);
    return media;
  }

  async correctAll<Media extends MediaObject>(reading: Promise<Media[]>): Promise<Media[]> {
    const askedAt = Date.now();
    const all = await reading;
    await Promise.all(all.map(media => this.apply(media, askedAt)));
    return all;
  }

  /** For who wants to see no more of it: told later, the place would bring it back. Never rejects. */
  async forget(profileId: string, media: MediaObject): Promise<void> {
    const key = keyOf(profileId, media);
    const place = await this.find(key, Date.now()).catch(report);
    if (place) this.drop(key, place);
  }

  /** Asks where the viewer is, for as long as a picture may wait. Never rejects. */
  async refresh(media: MediaObject): Promise<void> {
    const askedAt = Date.now();
    const answer = await promptExtra('bookmark', ask(media));
    if (answer) {
      const {bookmark, isViewedCompletely, readBookmark} = answer;
      Object.assign(media, {bookmark, isViewedCompletely, readBookmark});
    }
    await this.apply(media, askedAt);
  }

  private async apply(media: MediaObject, askedAt: number): Promise<void> {
    try {
      const profile = mw.customer.currentProfile;
      const key = profile && keyOf(profile.id, media);
      const place = key && (await this.find(key, askedAt));
      if (!place) return;
      if (media.readBookmark !== undefined && isOutdone(place, media)) this.drop(key, place);
      else moveBookmark(media, place.position);
    } catch (error) {
      report(error);
    }
  }

  private findUntold(key: string): Place | undefined {
    const place = this.noted.get(key);
    return place && !this.toldAt.has(place) ? place : undefined;
  }

  private async find(key: string, askedAt: number): Promise<Place | undefined> {
    const own = this.noted.get(key);
    if (own && (this.toldAt.get(own) ?? Infinity) >= askedAt) return own;
    const stored = parse(await deviceStore.getItem(key));
    if (stored) this.adopted.add(stored);
    if (stored && this.noted.get(key) === own) this.noted.set(key, stored);
    return stored;
  }

  /** One after another: an older place must not arrive last. `isLate`: another device may have told of a newer one. */
  private async tell(key: string, media: MediaObject, isLate = false): Promise<void> {
    if (this.beingTold.has(key)) return;
    this.beingTold.add(key);
    try {
      for (let place = this.findUntold(key); place && isOfViewer(key); place = this.findUntold(key)) {
        const answer = isLate || !place.known ? await ask(media) : undefined;
        const isSettled = this.adopted.has(place) && !(await this.isWrittenDown(key, place));
        if (!isOfViewer(key) || this.findUntold(key) !== place) continue;
        if (isSettled || (answer && isOutdone(place, answer))) {
          this.drop(key, place);
          continue;
        }
        // A page that closed may have told it and not heard the answer: told again, it would count as watched now.
        const isKnown = isLate && answer && Math.floor(answer.bookmark) === Math.floor(place.position);
        if (!isKnown) await mw.catalog.setBookmark(media, place.position);
        media.readBookmark = Math.floor(place.position);
        this.toldAt.set(place, Date.now());
        await this.crossOut(key, place);
      }
      // Another place may still wait for him.
      if (![...this.noted.keys()].some(other => this.findUntold(other))) this.reattempts.end();
    } catch (error) {
      const place = this.findUntold(key);
      if (isPassingError(error)) this.reattempts.schedule(() => void this.tellAll());
      // What he refuses twice he never takes.
      else if (isLate && place) this.drop(key, place);
      throw error;
    } finally {
      this.beingTold.delete(key);
    }
  }

  private drop(key: string, place: Place): void {
    if (this.noted.get(key) === place) this.noted.delete(key);
    this.crossOut(key, place).catch(report);
  }

  /** Another tab may have written a newer one. */
  private async isWrittenDown(key: string, place: Place): Promise<boolean> {
    return (await deviceStore.getItem(key)) === JSON.stringify(place);
  }

  private async crossOut(key: string, place: Place): Promise<void> {
    if (await this.isWrittenDown(key, place)) await deviceStore.removeItem(key);
  }
}

const isOfViewer = (key: string): boolean => {
  const {currentProfile} = mw.customer;
  return !!currentProfile && key.startsWith(prefixOf(currentProfile.id));
};

export const places = new Places();
