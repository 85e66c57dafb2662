import {useRef, useState} from 'react';
import {useIsStackFocused} from '@/components/kit/focus';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {leaveBuffer} from '@/components/player/hooks/transport';
import {inTime} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {ChannelListType} from '@/foundation/domain/catalog';
import {isChannel, isDownload, isEvent} from '@/foundation/domain/guards';
import {
  useChangeEffect,
  useEventListener,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useSafeAwait,
} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {TAG, useTvScreenParams, useUpdateTvScreenParams} from './tvScreenParams';

type TvMedia = ChannelObject | EventObject;

interface CurrentMedia {
  currentChannel?: ChannelObject | undefined;
  /** The event that is played, or the one on air on the channel. */
  currentEvent?: EventObject | undefined;
  playedMedia?: TvMedia | undefined;
  /** Asked for, while its programme is still being looked up. */
  comingChannel?: ChannelObject | undefined;
}

const logged =
  (message: string) =>
  (error: unknown): undefined => {
    Log.error(TAG, message, error);
  };

export const findCurrentEvent = (channel: ChannelObject): Promise<EventObject | undefined> =>
  inTime('programme', mw.catalog.getCurrentEvent(channel)).catch((error: unknown): undefined => {
    Log.warn(TAG, `Failed to find current event on channel ${channel} - got error:`, error);
  });

async function findInitialChannel(): Promise<ChannelObject | undefined> {
  const playing = mw.players.main.getCurrentMedia();
  if (isChannel(playing)) return playing;
  return mw.catalog
    .getLastPlayedChannel()
    .catch(logged('initializeState: failed to get last played channel'));
}

/** Whether the list is going to be loaded anew, with that channel in it. */
async function widenListFor(channelId: string): Promise<boolean> {
  const all = await mw.catalog.getAllChannels().catch(logged('Error fetching all channels:'));
  if (!all?.some(({id, isVirtual}) => id === channelId && !isVirtual)) return false;
  try {
    await mw.customer.getProfile().setCurrentChannelList({type: ChannelListType.All});
    return true;
  } catch (error) {
    Log.error(TAG, 'Error resetting channels list: ', error);
    return false;
  }
}

interface Options {
  channels: readonly ChannelObject[];
  loadingChannels: boolean;
  offscreenPlaybackEnabled?: boolean;
}

/** Turns the requests of the route into what the TV screen shows and plays. Only the latest request counts. */
export function useCurrentMedia({channels, loadingChannels, offscreenPlaybackEnabled = false}: Options) {
  const params = useTvScreenParams();
  const {channelId, eventId} = params;
  const {resetMedia} = useUpdateTvScreenParams(params);
  const {isLocked, unlock} = useLock();
  const safeAwait = useSafeAwait();
  const isActive = useIsScreenFocused().inFocusedNavigationContext || offscreenPlaybackEnabled;
  const isLeft = !useIsStackFocused() && !offscreenPlaybackEnabled;
  const isListReady = channels.length > 0 && !loadingChannels;
  const hasRequest = !!channelId || !!eventId;

  const [state, setState] = useState<CurrentMedia>({});
  const {currentChannel, playedMedia} = state;
  const requests = useRef(0);
  const findChannel = (id: string) => channels.find(channel => channel.id === id);

  /** Answers with a test of whether no other request has come since. */
  const beginRequest = () => {
    const own = ++requests.current;
    return () => own === requests.current;
  };

  const play = useFunction((next: CurrentMedia) => {
    if (next.playedMedia === playedMedia) {
      resetMedia();
      // Who has wound back chooses the channel again to see what is on.
      if (playedMedia?.equals(mw.players.main.getCurrentMedia())) leaveBuffer();
    }
    setState(next);
  });

  const updateCurrentChannel = useFunction(async (channel: ChannelObject) => {
    const isLatest = beginRequest();
    setState(current => ({...current, comingChannel: channel}));
    const currentEvent = await safeAwait(findCurrentEvent(channel));
    if (isLatest()) play({currentChannel: channel, currentEvent, playedMedia: channel});
  });

  const showEvent = useFunction((event: EventObject) =>
    setState(current => ({...current, currentEvent: event})),
  );

  /** Without the PIN the viewer stays with what he watches. Where that is over, the channel shows what is on. */
  const goOnWithout = useFunction(({channelId: id}: EventObject) => {
    resetMedia();
    setState(current => ({...current, comingChannel: undefined}));
    const {wish} = mw.players.main;
    const channel = findChannel(id);
    if (channel && playedMedia && (!wish || wish.hasEnded)) void updateCurrentChannel(channel);
  });

  /** Asks before anything changes on the screen, not only when the player starts. */
  const updateCurrentEvent = useFunction(async (event: EventObject, beforePlay: () => void = doNothing) => {
    const isLatest = beginRequest();
    const isAllowed = !isLocked(event) || (await unlock(event));
    if (!isLatest()) return;
    if (!isAllowed) return goOnWithout(event);
    beforePlay();
    play({currentChannel: findChannel(event.channelId), currentEvent: event, playedMedia: event});
  });
  useEventListener(
    PlayerEvent.StayedLocked,
    source => !isDownload(source) && isEvent(source) && goOnWithout(source),
    mw.players.main,
    isActive,
  );

  const handleChannelNotInList = async (id: string, isLatest: () => boolean) => {
    if (!(await safeAwait(widenListFor(id))) && isLatest()) resetMedia();
  };

  const requestEvent = async (id: string) => {
    const isLatest = beginRequest();
    const event = await safeAwait(
      mw.catalog.getEventById(id).catch(logged(`Error getting event by id ${id}`)),
    );
    if (!isLatest()) return Log.warn(TAG, `Cancelled getting event by id ${id}`);
    if (!event) {
      Log.error(TAG, `Could not find event ${id}`);
      return resetMedia();
    }
    if (!findChannel(event.channelId)) return handleChannelNotInList(event.channelId, isLatest);
    await updateCurrentEvent(event);
  };

  useChangeEffect(() => {
    if (!playedMedia) return;
    Log.debug(TAG, 'Resetting media related navigation parameters, media is tuning');
    resetMedia();
  }, [playedMedia]);

  useChangeEffect(() => {
    if (!isLeft) return;
    beginRequest();
    setState(current => ({...current, playedMedia: undefined, comingChannel: undefined}));
  }, [isLeft]);

  useLazyEffect(() => {
    if (hasRequest || playedMedia || !isActive || isLeft) return;
    const isLatest = beginRequest();
    void safeAwait(findInitialChannel()).then(channel => {
      if (!isLatest()) return undefined;
      return channel ? updateCurrentChannel(channel) : Log.error(TAG, 'No initial playable media was found');
    });
  }, [channels, isActive, isLeft, hasRequest, playedMedia]);

  useLazyEffect(() => {
    if (!isListReady || !channelId) return;
    const channel = findChannel(channelId);
    void (channel ? updateCurrentChannel(channel) : handleChannelNotInList(channelId, beginRequest()));
  }, [channelId, channels, isListReady]);

  useLazyEffect(() => {
    Log.debug(TAG, `Params.eventId: ${eventId}`);
    if (isListReady && eventId && isActive) void requestEvent(eventId);
  }, [eventId, channels, isListReady, isActive]);

  useLazyEffect(() => {
    if (!currentChannel || !playedMedia || !isListReady || hasRequest || channels.includes(currentChannel))
      return;
    const renewed = findChannel(currentChannel.id);
    if (renewed) setState(current => ({...current, currentChannel: renewed}));
    else if (channels[0]) void updateCurrentChannel(channels[0]);
  }, [channels, currentChannel, isListReady]);

  return {...state, updateCurrentChannel, updateCurrentEvent, showEvent};
}
