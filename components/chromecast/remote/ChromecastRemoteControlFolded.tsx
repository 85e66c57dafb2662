/*
 * Draws the collapsed remote as a single row: the name of what plays, then the few buttons that
 * the playback limitations permit. A press either sends a command to the receiver through `send`
 * or calls the stop callback of the owner. The row keeps no state, so a press shows only when new
 * props come down.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {send} from '@/components/chromecast/sender/receiver';
import {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChromecastRemoteMetadataView} from '@/components/metadata/ChromecastRemoteMetadataView';
import {isChannel} from '@/foundation/domain/guards';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {mw} from '@/mw/mw';
import {RemoteButton, RemotePlayPauseButton} from './RemoteButton';
import type {RemoteProps} from './RemoteProps';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.large,
      paddingHorizontal: margins.large,
      paddingBottom: margins.medium,
    },
    texts: {flex: 1},
    name: {color: popup.text},
  }),
);

/**
 * Without limitations the empty default leaves both flags undefined, so Stop is the one button.
 * `{allowPause: true}` gives play/pause alone, and both flags together give the skip followed by
 * play/pause. The skip sends a negative offset: with a `playbackSkip` of 10 the call is
 * `seek(-10)`.
 */
export const ChromecastRemoteControlFolded = memo(function ChromecastRemoteControlFolded({
  media,
  event,
  playbackLimitations: {allowPause, allowSkipBackward} = {},
  paused,
  onStopMediaSending,
}: RemoteProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <ZelvoText textType={TextType.Headline} numberOfLines={1} style={styles.name}>
          {(event ?? media).name}
        </ZelvoText>
        {isChannel(media) && event && <ChromecastRemoteMetadataView metadata={event.title.metadata} />}
      </View>
      {!allowPause && !allowSkipBackward && (
        <RemoteButton icon={IconType.Stop} onPress={onStopMediaSending} />
      )}
      {allowSkipBackward && (
        <RemoteButton
          icon={IconType.SkipBack10}
          onPress={() => send(ChromecastModule.seek(-mw.configuration.playbackSkip))}
        />
      )}
      {allowPause && <RemotePlayPauseButton paused={paused} />}
    </View>
  );
});
