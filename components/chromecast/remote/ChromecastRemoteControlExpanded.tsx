/*
 * Shows the full set of controls: transport buttons, a progress bar, and buttons for disconnecting
 * and for languages. The position comes from the reports of the receiver, but a seek moves it at
 * once, and the next report then overrides it. Skipping, restarting and dragging the bar mostly
 * meet in seekTo(); restarting a channel casts anew instead.
 */
import {memo, useContext} from 'react';
import {View} from 'react-native';
import {send, useReceiverEvent} from '@/components/chromecast/sender/receiver';
import {ChromecastContext} from '@/components/kit/contexts';
import {IconType} from '@/components/kit/icons';
import {Separator} from '@/components/kit/images/Separator';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isChannel} from '@/foundation/domain/guards';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {useSynchronizedState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChromecastEvent} from '@/mw/chromecast/ChromecastEvent';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {mw} from '@/mw/mw';
import {ChromecastRemoteProgressBar} from './ChromecastRemoteProgressBar';
import {RemoteButton, RemotePlayPauseButton} from './RemoteButton';
import type {RemoteProps} from './RemoteProps';

const {margins} = dimensions;
const {iconTop, innerContainer} = dimensions.chromecast.remoteControl.expanded;
const size = iconTop.height;

const stylesUpdater = new StylesUpdater(({chromecast, payments}) =>
  createStyles({
    content: {
      ...innerContainer,
      width: '100%',
      alignSelf: 'center',
      gap: margins.xLarge,
      padding: margins.xLarge,
      paddingTop: 0,
    },
    transport: {flexDirection: 'row', justifyContent: 'space-between', marginBottom: margins.xxxLarge},
    separator: {backgroundColor: payments.order.numberedList.background},
    options: {flexDirection: 'row', justifyContent: 'center', gap: margins.huge},
    connected: chromecast.connectedIcon,
  }),
);

export const ChromecastRemoteControlExpanded = memo(function ChromecastRemoteControlExpanded(
  props: RemoteProps,
) {
  // Until the receiver has told its limitations, the empty default disables restart, skipping and
  // pause; stopping remains possible.
  const {media, event, paused, playbackLimitations: allowed = {}} = props;
  const styles = useStyles(stylesUpdater);
  const {castMedia} = useContext(ChromecastContext);
  // getPosition() answers the latest value even before the next render, which presses in quick
  // succession rely on.
  const [{state: position, getStateSync: getPosition}, setPosition] = useSynchronizedState(0);
  useReceiverEvent(ChromecastEvent.MediaPlaybackPosition, report => setPosition(report.position));

  // A second press must not wait for the report of the first.
  const seekTo = (time: number) => {
    // The module is given a distance, not a time, so the old position must be read before it is
    // replaced; the other way round the distance would be 0. With a skip of 10 at position 100,
    // the first press sends 10 and sets 110; a second sends 10 again and sets 120.
    send(ChromecastModule.seek(time - getPosition()));
    setPosition(time);
  };
  const skip = (sign: 1 | -1) => seekTo(getPosition() + sign * mw.configuration.playbackSkip);
  // For a channel, the current event is looked up and cast from 0 as TSTV. Other media is moved
  // back by its whole position: at 95 the distance sent is -95.
  const restart = () => {
    if (isChannel(media))
      send(mw.catalog.getCurrentEvent(media).then(current => castMedia(current, 0, ContentType.TSTV)));
    else seekTo(0);
  };

  return (
    <View style={styles.content}>
      <LtrView style={styles.transport}>
        <RemoteButton
          size={size}
          icon={IconType.Restart}
          disabled={!allowed.allowRestart}
          onPress={restart}
        />
        <RemoteButton
          size={size}
          icon={IconType.SkipBack10}
          disabled={!allowed.allowSkipBackward}
          onPress={() => skip(-1)}
        />
        <RemotePlayPauseButton size={size} paused={paused} disabled={!allowed.allowPause} />
        <RemoteButton size={size} icon={IconType.Stop} onPress={props.onStopMediaSending} />
        <RemoteButton
          size={size}
          icon={IconType.SkipForward10}
          disabled={!allowed.allowSkipForward}
          onPress={() => skip(1)}
        />
      </LtrView>
      <ChromecastRemoteProgressBar
        currentTime={position}
        media={event ?? media}
        onTimeChangeRequest={seekTo}
      />
      <Separator horizontal style={styles.separator} />
      <View style={styles.options}>
        <RemoteButton
          icon={IconType.CastConnected}
          color={styles.connected}
          onPress={props.onDisconnectPopupOpen}
        />
        <RemoteButton icon={IconType.SubtitleMobile} onPress={props.onLanguagePopupOpen} />
      </View>
    </View>
  );
});
