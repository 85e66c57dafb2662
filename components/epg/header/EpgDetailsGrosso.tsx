/*
 * Lays out the header above the big-screen guide: channel icon or typed number, details of the
 * selected event, and the video box. Digits from the remote control gather in a string; once it is
 * not empty, the parent is told that typing has begun, and the number bar takes the place of the
 * icon. The number then resolves to the nearest channel, which is handed to the parent. The typing
 * flag belongs to the parent and comes back as a prop, so both sides must keep it in step.
 */
import {memo, useEffect, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useSTBMenuState} from '@/components/kit/contexts/stbMenu';
import {useNativeActionListener} from '@/components/kit/focus';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {getEPGMetadata, getVirtualChannelMetadata} from '@/components/shortDetails/shortDetailsMetadata';
import {ShortDetailsView} from '@/components/shortDetails/ShortDetailsView';
import {ChannelNumberInputBar} from '@/components/zapper/channelBar/ChannelNumberInputBar';
import {findNearestChannel} from '@/components/zapper/channelBar/findNearestChannel';
import {useRemoteControl} from '@/components/zapper/channelBar/useRemoteControl';
import {useBackPressCapture, useRtl} from '@/foundation/hooks';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {NativeActions} from '@/foundation/nativeActions';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {useEpgIcons} from '../shared/useEpgIcons';
import {EpgVideoBox, type GuidePlayerProps} from './EpgVideoBox';

/**
 * The header has this height whatever it contains, so a layout that reckons with it should use
 * this constant instead of measuring.
 */
export const infoContainerHeight = 370;
const iconSize = {width: 120, height: 120};
/**
 * The bar fills the same 120 by 120 square as the icon it replaces, so the texts beside it do not
 * shift when typing starts or ends.
 */
const numberBarPlace = {...iconSize, top: 0, start: 0};
const {margins, overscan} = dimensions;

/**
 * The details are as high as the video box, since both take their height from videoSize(480). A
 * transform moves them below the menu, so opening it changes no layout around them.
 */
const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      height: infoContainerHeight,
      paddingEnd: overscan.horizontal,
      backgroundColor: epgScreen.topInfoContainer.background,
    },
    details: {
      flex: 1,
      flexDirection: 'row',
      height: dimensions.videoSize(480).height,
      marginEnd: margins.xxxLarge,
    },
    // The open menu bar lies over the first lines.
    belowMenu: {transform: [{translateY: margins.xxxxLarge}]},
    icon: {...iconSize, marginEnd: margins.xxLarge},
    texts: {flex: 1},
  }),
);

/**
 * The player props are inherited and passed on untouched to the video box.
 */
interface Props extends GuidePlayerProps {
  /** The one in focus. */
  channel?: ChannelObject | undefined;
  /**
   * The channels among which a typed number is looked up.
   */
  channels: readonly ChannelObject[];
  currentEvent?: EventObject | undefined;
  /**
   * While true, the number bar stands in for the icon and OK tunes at once.
   */
  channelNumberInputActive: boolean;
  setChannelNumberInputActive: (active: boolean) => void;
  onChannelNumberInput: (channel: ChannelObject) => void;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Above the big-screen guide: the selected event, the player, and the channel number while it is typed. */
export const EpgDetailsGrosso = memo(function EpgDetailsGrosso({
  channel,
  channels,
  currentEvent: event,
  channelNumberInputActive: isTyping,
  setChannelNumberInputActive: setTyping,
  onChannelNumberInput,
  containerStyle,
  children,
  ...player
}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {isMediaBlocked} = useParentalControl();
  const isRtl = useRtl();
  // Without a menu context the details stay in their usual place.
  const isUnderMenu = useSTBMenuState()?.hasFocus ?? false;
  const timeFormat = useTimeFormat();
  const icons = useEpgIcons({event});
  // An event comes first. Without one, a virtual channel describes itself, and an ordinary channel
  // leaves the metadata undefined: then no texts are drawn and the video box counts as not
  // blocked.
  const metadata = event
    ? getEPGMetadata(event, t, isMediaBlocked, isRtl, timeFormat, channel)
    : channel?.isVirtual
      ? getVirtualChannelMetadata(channel)
      : undefined;

  const {channelNumberString, cancelInput, tuneImmediately} = useRemoteControl({
    channels,
    // The typed number need not exist exactly, as the nearest channel is taken. If none is found,
    // the parent hears nothing and the selection stays as it is.
    tune: number => {
      const nearest = findNearestChannel(channels, number);
      if (nearest) onChannelNumberInput(nearest);
    },
  });
  // This only ever raises the flag. It is lowered when the bar reports the end of its transition
  // with a channel showing, so an emptied string does not by itself bring the icon back.
  useEffect(() => {
    if (channelNumberString) setTyping(true);
  }, [channelNumberString, setTyping]);
  // OK cuts the wait for further digits short. It is heard only while typing, so that at other
  // times the press is left to the grid.
  useNativeActionListener(NativeActions.Ok, tuneImmediately, {active: isTyping});
  // While digits are pending, Back discards them, and returning true marks the press as handled,
  // so it does not also leave the guide.
  useBackPressCapture(() => {
    cancelInput();
    return true;
  }, channelNumberString !== '');

  return (
    <View style={[styles.header, containerStyle]} testID="details">
      <View style={[styles.details, isUnderMenu && styles.belowMenu]}>
        {!mw.configuration.oneChannelUIEnabled && (
          <View style={styles.icon}>
            {isTyping ? (
              <ChannelNumberInputBar
                isEpg
                {...{channel, channelNumberString}}
                customStyle={numberBarPlace}
                onFinishedTransition={showsChannel => showsChannel && setTyping(false)}
              />
            ) : (
              channel && (
                <ChannelIcon
                  channelId={channel.id}
                  type={ChannelIconType.Primary}
                  size={ChannelIconSizeType.XL}
                  isSelected
                  withInteractionSuspense={!isWeb}
                />
              )
            )}
          </View>
        )}
        {metadata && (
          <ShortDetailsView
            {...metadata}
            {...{channel, icons}}
            landscape
            focusable={false}
            titleNumberOfLines={1}
            style={styles.texts}
          />
        )}
      </View>
      <EpgVideoBox {...player} event={event} isBlocked={metadata?.isBlocked ?? false} />
      {children}
    </View>
  );
});
