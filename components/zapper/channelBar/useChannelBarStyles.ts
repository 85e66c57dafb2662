/*
 * Builds the styles that place a channel's icon, its number and the container over the picture,
 * all for one icon size.
 */
import {useMemo} from 'react';
import {createStyles} from '@/components/kit/styling';
import {defaultChannelNumberSize, getChannelIconSize, type ChannelIconSizeType} from '@/components/kit/tiles';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The same size gives the same object on later renders. The number hangs half its size below the
 * icon, rounded down: 25 would give -12.
 */
export const useChannelBarStyles = (size: ChannelIconSizeType) =>
  useMemo(() => {
    const side = getChannelIconSize(size);
    return createStyles({
      outerContainer: {
        position: 'absolute',
        top: '10%',
        start: dimensions.player.bigScreenPadding.horizontal,
      },
      channelIcon: {
        width: side,
        height: side,
        marginEnd: dimensions.margins.xxxLarge,
        alignSelf: 'stretch',
        alignItems: 'center',
        justifyContent: 'center',
      },
      channelNumber: {position: 'absolute', bottom: -Math.floor(defaultChannelNumberSize / 2)},
    });
  }, [size]);
