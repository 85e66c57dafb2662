import {useMemo} from 'react';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain/guards';
import {isOnAir} from '@/mw/catalog/endOnAir';
import {expireTimespansOf} from '@/mw/catalog/EPGTimespan';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import type {PlayerError} from '@/mw/playback/PlayerError';

interface Options {
  channels: readonly ChannelObject[];
  tuneChannel: (channel: ChannelObject) => Promise<void>;
}

/** The way on from the errors after which there is one. */
export const usePlayerErrorHandlers = ({
  channels,
  tuneChannel,
}: Options): Partial<Record<ErrorType, (error: PlayerError) => void>> =>
  useMemo(() => {
    const tune = (channel: ChannelObject | undefined, type: ErrorType) =>
      channel &&
      tuneChannel(channel).catch((error: unknown) => {
        Log.error('usePlayerErrorPopupHandlers', `${ErrorType[type]}: error tuning channel:`, error);
      });
    return {
      [ErrorType.PlaybackChannelNotAvailable]: ({type}) => {
        const first = channels.find(
          channel => !channel.isVirtual && !channel.isBlocked() && channel.isAllowed(),
        );
        void tune(first, type);
      },
      // The guide may have given the programme on air another id since it was read.
      [ErrorType.PlaybackSessionNoContent]: ({media, type}) => {
        if (!isEvent(media)) return;
        const channel = mw.catalog.getChannelById(media.channelId);
        if (channel) expireTimespansOf(channel, media.id);
        if (isOnAir(media)) void tune(channel, type);
      },
    };
  }, [channels, tuneChannel]);
