/*
 * Fetches the VMAP of a stream, turns it into ad breaks in order of time and hands them to an
 * AdTimeline, which answers the questions about positions. Both initialize and refreshVMAPIfNeeded
 * load through loadAdBreaks. The first shares one attempt among its callers, passes on failures
 * and tries again after those that may pass, until release. The second replaces the breaks of a
 * dynamic description and answers false when that fails.
 */
import {inTime} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing, httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {appendOptionsToUrl} from '@/foundation/core/urls';
import type {ContentType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {httpFetch, isUnavailableErrorCode} from '@/foundation/http';
import {Reattempts} from '@/foundation/http/Reattempts';
import {mw} from '@/mw/mw';
import type {Ad} from './Ad';
import {AdBreak} from './AdBreak';
import {AdTimeline} from './AdTimeline';
import {ZelvoVMAPManifestType, type Vmap} from './vast';
import {VMAPMapper} from './VMAPMapper';

const TAG = 'AdSessionInfo';

/** From the text of a break's offset to a second of the stream; nothing for texts that name no time. */
export const convertTimeOffsetToSeconds = (timeOffset: string, baseMs: number): number | undefined => {
  if (timeOffset === 'start') return 0;
  // A plain number is in milliseconds and counts from baseMs: "95500" with a base of 60000 gives
  // 35.5, rounded down to 35.
  if (/^\d+(\.\d+)?$/.test(timeOffset)) return Math.floor((Number(timeOffset) - baseMs) / 1000);
  const [hours, minutes, seconds, ...rest] = timeOffset.split(':');
  // The parts are still texts here, so "00" passes while an empty or absent one does not.
  // "00:10:30" gives 630, without regard to baseMs; "00:10" gives nothing.
  if (!hours || !minutes || !seconds || rest.length > 0) return undefined;
  const result = Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
  return Number.isNaN(result) ? undefined : result;
};

const parseAdBreaks = ({adBreaks, timeOffset: baseMs}: Vmap): AdBreak[] =>
  adBreaks
    .flatMap(({timeOffset, adSource, breakId}) => {
      const seconds = convertTimeOffsetToSeconds(timeOffset, baseMs);
      // Compared with undefined because 0 is a valid start. A break whose offset cannot be read is
      // logged and left out, and the rest are kept.
      if (seconds !== undefined) return [new AdBreak(seconds, adSource.ads, breakId)];
      Log.error(TAG, 'something went wrong while converting timeoffset to second', timeOffset);
      return [];
    })
    .sort((a, b) => a.timeOffset - b.timeOffset);

/**
 * Where the ads of a stream lie, as its ad server tells. "initialized" comes when the first attempt to learn it has
 * ended, also when it failed; "overdue" when it takes longer than a picture may wait.
 */
export class AdSessionInfo extends EventEmitter<{initialized: undefined; overdue: undefined}> {
  private readonly timeline: AdTimeline;
  private readonly vmapUrl: string;
  private isKnown = false;
  private isReleased = false;
  private initializing: Promise<void> | undefined;
  /** When the last request began, in milliseconds. */
  private vmapObtainTimestamp = 0;
  private vmapManifestType: ZelvoVMAPManifestType | undefined;
  private readonly reattempts = new Reattempts();

  constructor(
    url: string,
    readonly contentType: ContentType,
    private readonly vmapHeaders?: Record<string, string>,
  ) {
    super();
    this.timeline = new AdTimeline(contentType);
    // The list has the stream's own address, session id included, with an action added.
    this.vmapUrl = appendOptionsToUrl(url, {action: 'vmap'});
  }

  get initialized(): boolean {
    return this.isKnown;
  }

  get adBreaks(): readonly AdBreak[] {
    return this.timeline.adBreaks;
  }

  /** Start and end of each break on the viewer's timeline. */
  get adBreaksRanges(): readonly (readonly [number, number])[] {
    return this.timeline.adBreaksRanges;
  }

  /** After a failure that may pass it goes on asking: without the answer a viewer's place is counted with the ads. */
  initialize(): Promise<void> {
    if (this.isKnown) return Promise.resolve();
    // Callers that come during an attempt share it, so there is one request.
    if (this.initializing) return this.initializing;
    this.initializing = this.loadAdBreaks()
      .catch((error: unknown) => {
        // After release, or after an error that will not pass, nothing more is scheduled.
        if (!this.isReleased && isPassingError(error))
          this.reattempts.schedule(() => void this.initialize().catch(doNothing));
        // The caller still learns of the failure, even when another attempt is on its way.
        throw error;
      })
      .finally(() => {
        // Cleared before the event, so that a listener that calls initialize after a failure
        // starts a new attempt instead of getting the one that has just ended. Listeners must
        // check initialized, which stays false after a failure.
        this.initializing = undefined;
        this.notify('initialized');
      });
    // An attempt that fails early has already cleared initializing, so "overdue" is told of a
    // running one only.
    inTime('list of ads', this.initializing).catch(() => this.initializing && this.notify('overdue'));
    return this.initializing;
  }

  release(): void {
    // A request under way is not aborted; its failure just has no sequel.
    this.isReleased = true;
    this.reattempts.end();
  }

  /** Answers whether there are new ad breaks; only a dynamic description gets any. */
  async refreshVMAPIfNeeded(): Promise<boolean> {
    // Before the first description has been read the type is undefined, so there is no refresh
    // then either.
    if (this.vmapManifestType !== ZelvoVMAPManifestType.Dynamic) return false;
    // The configured delta is in seconds: with 30, a request begun at 10000 allows the next one
    // after 40000.
    const next = this.vmapObtainTimestamp + mw.configuration.vmapRefreshDelta * 1000;
    return next < Date.now() && this.refreshVMAP();
  }

  setPositionOffset(offset: number): void {
    this.timeline.setPositionOffset(offset);
  }

  findAdBreakInPosition(position: number): AdBreak | undefined {
    return this.timeline.findAdBreakInPosition(position);
  }

  findAdInPosition(position: number, adBreak: AdBreak | undefined): Ad | undefined {
    return this.timeline.findAdInPosition(position, adBreak);
  }

  findForwardSkippedAd(from: number, to: number): Ad | undefined {
    return this.timeline.findForwardSkippedAd(from, to);
  }

  mapToUserPosition(position: number): number {
    return this.timeline.mapToUserPosition(position);
  }

  mapToRelativePosition(position: number): number {
    return this.timeline.mapToRelativePosition(position);
  }

  mapToAbsolutePosition(userPosition: number): number {
    return this.timeline.mapToAbsolutePosition(userPosition);
  }

  private async refreshVMAP(): Promise<boolean> {
    try {
      await this.loadAdBreaks();
      return true;
    } catch (error) {
      Log.error(TAG, 'refreshVMAP: something went wrong while getting vmap', error);
      // The breaks known so far stay in place, as the timeline is written only after a successful
      // parse.
      return false;
    }
  }

  private async loadAdBreaks(): Promise<void> {
    const breaks = parseAdBreaks(await this.fetchVMAP());
    Log.info(TAG, 'AdSessionInfo initialized, ad breaks found in VMAP:', breaks);
    // Each load makes new Ad objects, so an ad cannot be recognised by identity across a refresh;
    // the reporter compares id and offset instead.
    this.timeline.adBreaks = breaks;
    this.isKnown = true;
  }

  private async fetchVMAP(): Promise<Vmap> {
    // Set before the request, so a failed refresh also waits the full interval before the next.
    this.vmapObtainTimestamp = Date.now();
    const logId = shortId();
    const answer = await httpFetch(this.vmapUrl, this.vmapHeaders && {headers: this.vmapHeaders}, {logId});
    const text = await answer.text();
    Log.debug(TAG, `${httpRequestLogPrefix(logId)} vmap content:`, text);
    // With a status that means an unavailable server the parser's error goes on unchanged. With
    // any other, an unreadable answer counts as HttpNotFound. initialize goes by the kind of error
    // when it decides whether to ask again.
    const vmap = await VMAPMapper.parse(text).catch((error: unknown) => {
      throw isUnavailableErrorCode(answer.status)
        ? error
        : new Error(ErrorType.HttpNotFound, 'No list of ads');
    });
    this.vmapManifestType = vmap.type;
    return vmap;
  }
}
