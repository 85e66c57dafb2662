import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

export const defaultChannelNumberSize = isBigScreen ? 35 : 27;

const stylesUpdater = new StylesUpdater(({channelNumber: {background, text}}) =>
  createStyles({
    box: {
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: dimensions.margins.xsmall,
      borderRadius: RADIUS,
      backgroundColor: background,
    },
    text: {color: text},
  }),
);

interface Props {
  channel: Pick<ChannelObject, 'lcn'>;
  size?: number | undefined;
  textType?: TextType | undefined;
  styles?: StyleProp<ViewStyle>;
}

/** A long number makes the badge wider, never higher. */
export const ChannelNumber = memo(function ChannelNumber({
  channel,
  size = defaultChannelNumberSize,
  textType = TextType.TileSubhead,
  styles: ownStyle,
}: Props) {
  const styles = useStyles(stylesUpdater);
  if (!channel.lcn) return null;
  return (
    <View style={[styles.box, {minWidth: size, height: size}, ownStyle]} testID="channel_number">
      <ZelvoText textType={textType} style={styles.text}>
        {channel.lcn}
      </ZelvoText>
    </View>
  );
});
ChannelNumber.displayName = 'ChannelNumber';
