import {useMemo} from 'react';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

interface Options {
  channels: readonly ChannelObject[];
  tuneChannel: (channel: ChannelObject) => Promise<void>;
}

/** The way on from the errors whose message promises one. */
export const usePlayerErrorHandlers = ({
  channels,
  tuneChannel,
}: Options): Partial<Record<ErrorType, () => void>> =>
  useMemo(
    () => ({
      [ErrorType.PlaybackChannelNotAvailable]: () => {
        const first = channels.find(
          channel => !channel.isVirtual && !channel.isBlocked() && channel.isAllowed(),
        );
        if (!first) return;
        tuneChannel(first).catch((error: unknown) => {
          Log.error(
            'usePlayerErrorPopupHandlers',
            'PlaybackChannelNotAvailable: error tuning channel:',
            error,
          );
        });
      },
    }),
    [channels, tuneChannel],
  );
