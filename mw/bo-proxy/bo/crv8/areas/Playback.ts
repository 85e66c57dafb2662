import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {AssetAccessStatus, isTitle} from '@/foundation/domain';
import {toObject, toText} from '@/foundation/utils/json';
import type {PlaybackSessionCreation} from '@/mw/bo-proxy/bo/BOAdapter';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {assetAccessStatusToEntitlementState} from '@/mw/model/media/assetAccessStatusToEntitlementState';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import type {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';
import type {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8PlaybackSessionManager} from '../CRV8PlaybackSessionManager';
import {handleConcurrencyControlError, handleSessionError, handleTicketError} from '../errorMapping';
import {AccessMapper, type AssetAccess} from '../mappers/AccessMapper';
import {SessionMapper, type CRV8PlaybackSessionData} from '../mappers/SessionMapper';
import {readClientMetadata, type ClientMetadata} from '../requests/clientMetadata';
import {handled} from '../requests/handled';

interface SessionEnd {
  reason: SessionTerminationReason;
  assetId: string;
}

type TicketRequest = Extract<PlaybackSessionCreation, {assetId: string}>;

/** A start takes its ticket within moments; one that was called off leaves it behind. */
const ticketAheadLifetime = 3000;

const getStreamId = (session: PlaybackSession): string => {
  const streamId = toText(toObject(session.getCurrentAsset())['streamId']);
  if (!streamId) throw new Error(ErrorType.InvalidParameter, 'Empty streamId');
  return streamId;
};

/** Streams, and whether the customer may have them. */
export class Playback {
  private clientMetadata: ClientMetadata | undefined;
  private ticketAhead: {assetId: string; answer: Promise<unknown>; until: number} | undefined;

  constructor(private readonly connection: Connection) {
    void this.keepClientMetadata();
  }

  getPlaybackSessionManager(): PlaybackSessionManager {
    return new CRV8PlaybackSessionManager();
  }

  getClientMetadata(): Promise<ClientMetadata> {
    return readClientMetadata();
  }

  async knownClientMetadata(): Promise<ClientMetadata> {
    return this.clientMetadata ?? this.getClientMetadata();
  }

  private async keepClientMetadata(): Promise<void> {
    try {
      this.clientMetadata = await this.getClientMetadata();
    } catch (error) {
      Log.warn(TAG, 'The client metadata could not be read yet', error);
    }
  }

  announcePlaybackSession({assetId}: {assetId: string}): void {
    const answer = this.requestTicket({assetId, offline: 'false'});
    // Whoever creates the session hears of it.
    answer.catch(doNothing);
    this.ticketAhead = {assetId, answer, until: Date.now() + ticketAheadLifetime};
  }

  async createPlaybackSession({assetId, offline}: TicketRequest): Promise<CRV8PlaybackSessionData> {
    const ahead = this.ticketAhead;
    this.ticketAhead = undefined;
    const isAhead = ahead?.assetId === assetId && offline !== 'true' && Date.now() < ahead.until;
    const ticket = await (isAhead ? ahead.answer : this.requestTicket({assetId, offline}));
    if (offline !== 'true') await this.registerStream(toText(toObject(ticket)['streamId']), assetId);
    return SessionMapper.toPlaybackSessionData(ticket, assetId);
  }

  /** A new ticket for a stream that goes on. */
  async renewPlaybackSession({assetId}: {assetId: string}): Promise<CRV8PlaybackSessionData> {
    return SessionMapper.toPlaybackSessionData(await this.requestTicket({assetId}), assetId);
  }

  private async requestTicket(request: {assetId: string; offline?: string}): Promise<unknown> {
    const clientMetadata = await this.knownClientMetadata();
    return this.connection.requester
      .sendRequest(CRV8Api.createPlaybackSession({...request, clientMetadata}))
      .catch(handled(handleTicketError));
  }

  private async registerStream(streamId: string, assetId: string): Promise<void> {
    if (!streamId) {
      const message = `No streamId in received ticket for asset ${assetId}`;
      Log.error(TAG, message);
      throw new Error(ErrorType.PlaybackSessionError, message);
    }
    if (mw.customer.isAnonymous) {
      Log.info(TAG, 'createPlaybackSession: ConcurrencyControl is disabled for anonymous customer');
      return;
    }
    await this.sendConcurrencyControl(streamId, assetId);
  }

  /** Counts as one of the customer's streams for a while. */
  async sendConcurrencyControl(
    streamId: string,
    assetId: string,
    {isUnattended = false} = {},
  ): Promise<unknown> {
    const request = CRV8Api.sendConcurrencyControl(streamId, assetId, mw.customer.currentDevice?.id);
    return this.connection.requester
      .sendRequest({...request, isUnattended})
      .catch(handled(handleConcurrencyControlError));
  }

  async keepAlivePlaybackSession(session: PlaybackSession, {assetId}: {assetId: string}): Promise<void> {
    await this.sendConcurrencyControl(getStreamId(session), assetId, {isUnattended: true});
  }

  async geoLocationPlaybackCheck({assetId}: {assetId: string}): Promise<void> {
    await this.connection.requester
      .sendRequest(CRV8Api.geoLocationPlaybackCheck(assetId))
      .catch(handled(handleSessionError));
  }

  /** The viewer is done, whatever the back office answers. */
  async deletePlaybackSession(session: PlaybackSession, {assetId}: SessionEnd): Promise<void> {
    const streamId = getStreamId(session);
    try {
      await this.connection.requester.sendRequest(
        CRV8Api.deletePlaybackSession(streamId, assetId, mw.customer.currentDevice?.id),
      );
    } catch (error) {
      Log.error(TAG, `Error deleting playback session for stream ${streamId}, asset ${assetId}`, error);
    }
  }

  // Access

  async getAssetAccess(assetId: string, asset: unknown): Promise<AssetAccess> {
    const isTrailer = toObject(asset)['assetType'] === AssetTypes.Trailer;
    return isTrailer
      ? {status: AssetAccessStatus.Available, downloadable: false}
      : this.checkAssetAccess(assetId);
  }

  async checkAssetAccess(assetId: string): Promise<AssetAccess> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.checkAssetAccess(assetId));
    return this.connection.orderResponseHandler.handleAssetAccessResponse(
      assetId,
      AccessMapper.fromJson(answer),
    );
  }

  async updateMediaEntitlementState(media: MediaObject): Promise<void> {
    if (!isTitle(media)) {
      const message = `Updating entitlement state is not supported for ${media.getType()} media type`;
      throw new Error(ErrorType.NotSupported, message);
    }
    const {status} = await this.checkAssetAccess(media.id);
    const state = assetAccessStatusToEntitlementState(status);
    if (state === undefined) return;
    media.entitlementState = state;
    for (const content of media.contents) content.entitlementState = state;
  }
}
