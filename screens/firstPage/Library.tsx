/*
 * Shows the channels beside the player's picture, with the films and the stop and logout buttons
 * below it. Channels, programme names and films load once on mount, and a press on a channel or
 * film goes through the same play function. Failures from loading, the player, stopping and
 * logging out end up in one problem line, where the latest replaces the one before.
 */
import {useEffect, useMemo, useState} from 'react';
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {useTranslation} from 'react-i18next';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {NativePlayerView} from '@/platform/player/NativePlayerView';
import {Button} from './Button';
import {ChannelList} from './ChannelList';
import {loadFilms, loadNowOn} from './content';
import {Line} from './Line';
import {firstPageStyles} from './styles';

/**
 * The native view and the player's start must use the same number, as it ties the picture to the
 * playback.
 */
const viewId = 1;

/**
 * A component of its own, so that a position change redraws this line and not the whole library.
 */
function Position() {
  const [position, setPosition] = useState(0);
  useEventListener(PlayerEvent.PositionChanged, change => setPosition(change.position ?? 0), mw.players.main);
  return <Line testID="position">{Math.round(position)}</Line>;
}

/** What can be watched, and the picture of what is. */
export function Library() {
  const styles = useStyles(firstPageStyles);
  const {t} = useTranslation();
  const [channels, setChannels] = useState<ChannelObject[]>([]);
  // Keyed by channel id. While it is empty, the labels carry just number and name.
  const [nowOn, setNowOn] = useState<ReadonlyMap<string, string>>(new Map());
  const [films, setFilms] = useState<MediaObject[]>([]);
  const [playing, setPlaying] = useState<MediaObject>();
  const [problem, setProblem] = useState('');
  const tell = (error: unknown) => setProblem(String(error));

  // Channels appear before their programmes are known, and the returned promise lets one catch
  // serve both requests. Films load apart, so neither chain holds up the other.
  useEffect(() => {
    mw.catalog
      .getAllChannels()
      .then(all => {
        setChannels(all);
        return loadNowOn(all);
      })
      .then(setNowOn)
      .catch(tell);
    loadFilms().then(setFilms).catch(tell);
  }, []);
  useEventListener(PlayerEvent.Error, tell, mw.players.main);

  // The memoized list below depends on this function, so a new identity on each draw would rebuild
  // all its buttons.
  const play = useFunction((media: MediaObject) => {
    setProblem('');
    // Set before the start, so the name shows without waiting for the player.
    setPlaying(media);
    // The player tells of failures itself; a start that a newer one has replaced is none.
    mw.players.main.start(viewId, media).catch(doNothing);
  });
  const stop = () => {
    // The name goes at once; should stopping fail, the problem line tells of it.
    setPlaying(undefined);
    mw.players.main.stop().catch(tell);
  };

  // A change of the channel leaves the list as it is.
  const list = useMemo(
    () => (
      <ChannelList
        channels={channels}
        renderChannel={(channel, index) => (
          <Button
            key={channel.id}
            isFirst={index === 0}
            testID={`channel-${channel.lcn}`}
            label={`${channel.lcn}  ${channel.name}  ${nowOn.get(channel.id) ?? ''}`}
            onPress={() => play(channel)}
          />
        )}
      />
    ),
    [channels, nowOn, play],
  );

  return (
    <View style={styles.columns}>
      <View style={styles.column}>{list}</View>
      <View style={styles.wide}>
        <View style={styles.picture}>
          <NativePlayerView viewId={viewId} />
        </View>
        <Line testID="playing">{playing?.name ?? ''}</Line>
        <Position />
        {problem !== '' && <Line testID="problem">{problem}</Line>}
        <View style={styles.row}>
          {films.map(film => (
            <Button key={film.id} testID={`film-${film.id}`} label={film.name} onPress={() => play(film)} />
          ))}
        </View>
        <View style={styles.row}>
          <Button testID="stop" onPress={stop} label={t('chromecast.parentalControl.cancelButton')} />
          <Button testID="sign-out" label={t('common.logout')} onPress={() => mw.bo.logout().catch(tell)} />
        </View>
      </View>
    </View>
  );
}
