/*
 * Puts the channel's icon and the typed digits on the two faces of a Flipper. An empty string
 * shows the icon, the first digit starts the turn, and clearing the string turns the card back.
 * Over the picture it also lays a gradient behind the card and shows the channel's number.
 */
import {View, type ViewStyle} from 'react-native';
import {GradientFill} from '@/components/kit/images';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIconSizeType, getChannelIconSize} from '@/components/kit/tiles';
import {RADIUS} from '@/foundation/ui/constants';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ChannelBar} from './ChannelBar';
import {Flipper} from './Flipper';
import {tvScreenCommonStylesUpdater} from './tvScreenConstants';
import {useChannelBarStyles} from './useChannelBarStyles';

const side = getChannelIconSize(ChannelIconSizeType.XL);

const stylesUpdater = new StylesUpdater(({channelIcon, tvScreen}) =>
  createStyles({
    back: {
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: RADIUS,
      backgroundColor: channelIcon.background.default,
    },
    digits: {color: tvScreen.channelNumberInput},
  }),
);

interface Props {
  /** The digits typed so far. */
  channelNumberString: string;
  channel?: ChannelObject | undefined;
  /**
   * Handed to Flipper as it is: it gets true once the icon faces the viewer and false once the
   * digits do.
   */
  onFinishedTransition?: ((showsChannel: boolean) => void) | undefined;
  customStyle?: ViewStyle | undefined;
  /** It stands in the guide's header, not over the picture. */
  isEpg?: boolean | undefined;
}

/** The channel's icon, which turns over to show a number while it is being typed. */
export function ChannelNumberInputBar({
  channelNumberString,
  channel,
  onFinishedTransition,
  customStyle,
  isEpg = false,
}: Props) {
  const styles = useStyles(stylesUpdater);
  const {gradientColors} = useStyles(tvScreenCommonStylesUpdater);
  const {outerContainer} = useChannelBarStyles(ChannelIconSizeType.XL);
  // Flipper's faces are laid out absolutely and lend their container no size, so one size goes to
  // the container and to both faces. Only width and height are taken from customStyle here; the
  // whole of it comes last on the container, where it can also replace the default top and start.
  const size = {width: customStyle?.width ?? side, height: customStyle?.height ?? side};
  return (
    <>
      {!isEpg && <GradientFill colors={gradientColors} />}
      <Flipper
        animated
        showsFront={!channelNumberString}
        onChangedSide={onFinishedTransition}
        style={[outerContainer, size, customStyle]}
      >
        <ChannelBar channel={channel} channelIconStyle={size} isSelected channelNumberVisible={!isEpg} />
        <View style={[styles.back, size]}>
          <ZelvoText textType={TextType.Headline} style={styles.digits} testID="channel_number_input">
            {channelNumberString}
          </ZelvoText>
        </View>
      </Flipper>
    </>
  );
}
