/*
 * Lays out the channel's icon beside the details of its programme. Typed digits change both
 * halves: they put the turning number card in the icon's place and empty the details. An ad break
 * takes the details' place whatever else is going on. The row lets pointer events through to what
 * lies beneath.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useEpgIcons} from '@/components/epg/shared/useEpgIcons';
import {createStyles} from '@/components/kit/styling';
import {ChannelIconSizeType, getChannelIconSize} from '@/components/kit/tiles/channels/channelIconSizes';
import {AdBreakShortDetailsView} from '@/components/player/controls/AdBreakShortDetailsView';
import {getZapperMetadata} from '@/components/shortDetails/shortDetailsMetadata';
import {ShortDetailsView} from '@/components/shortDetails/ShortDetailsView';
import {ChannelBar} from '@/components/zapper/channelBar/ChannelBar';
import {ChannelNumberInputBar} from '@/components/zapper/channelBar/ChannelNumberInputBar';
import {useRtl} from '@/foundation/hooks';
import {RADIUS} from '@/foundation/ui/constants/layout';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';

const side = getChannelIconSize(ChannelIconSizeType.XL);
/**
 * The fixed box holds the place for children that are positioned absolutely, so the details stay
 * put when the icon gives way to the card.
 */
const icon = {width: side, height: side};

/**
 * The minimum height keeps the row from collapsing while the details are empty. inPlace undoes the
 * top and start that the card brings for its place over the picture; it names no width or height,
 * so the card falls back to the same XL side as the box.
 */
const styles = createStyles({
  row: {flexDirection: 'row', gap: dimensions.margins.xxxLarge, minHeight: 240, pointerEvents: 'none'},
  icon,
  number: {...icon, borderRadius: RADIUS, overflow: 'hidden'},
  inPlace: {position: 'absolute', top: 0, start: 0, margin: 0},
  details: {width: 1000},
});

interface Props {
  channel: ChannelObject | undefined;
  event: EventObject | undefined;
  /** The programme is still being looked up. */
  isLoading: boolean;
  isBlocked: boolean;
  /** Of a channel number that is being typed. */
  digits: string;
  adBreak: PlaybackLimitations['adBreak'];
}

/** The channel with its number, and what is on. */
export const ChannelInfo = memo(function ChannelInfo({
  channel,
  event,
  isLoading,
  isBlocked,
  digits,
  adBreak,
}: Props) {
  const {t} = useTranslation();
  const isRtl = useRtl();
  const icons = useEpgIcons({event});
  // Without an event the title says that none is available. This is also worked out during
  // loading, when the isLoading check below keeps it off the screen.
  const metadata = event ? getZapperMetadata(event, isRtl) : {title: t('zapper.noAvailableEvents')};

  // The digits are a string, so a typed 0 counts as an entry and only the empty string brings back
  // the plain icon.
  return (
    <View style={styles.row} testID="channel_info">
      {digits ? (
        <View style={styles.number}>
          <ChannelNumberInputBar
            channelNumberString={digits}
            channel={channel}
            isEpg={false}
            customStyle={styles.inPlace}
          />
        </View>
      ) : (
        <View style={styles.icon}>
          <ChannelBar channel={channel} channelIconStyle={styles.inPlace} isSelected channelNumberVisible />
        </View>
      )}
      <View style={styles.details}>
        {adBreak && <AdBreakShortDetailsView adBreak={adBreak} />}
        {!adBreak && !isLoading && !digits && (
          <ShortDetailsView
            {...metadata}
            {...{icons, isBlocked}}
            landscape
            focusable={false}
            titleNumberOfLines={1}
          />
        )}
      </View>
    </View>
  );
});
