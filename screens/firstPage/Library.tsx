import {useEffect, useState} from 'react';
import {FlatList, View} from 'react-native';
import {useStyles} from '@/components/styling';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {useTranslation} from 'react-i18next';
import type {ChannelObject} from '@/mw/bo-proxy/bo/crv8/media/ChannelObject';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {NativePlayerView} from '@/platform/player/NativePlayerView';
import {Button} from './Button';
import {loadFilms, loadNowOn} from './content';
import {Line} from './Line';
import {firstPageStyles} from './styles';

const viewId = 1;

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
  const [nowOn, setNowOn] = useState<ReadonlyMap<string, string>>(new Map());
  const [films, setFilms] = useState<MediaObject[]>([]);
  const [playing, setPlaying] = useState<MediaObject>();
  const [problem, setProblem] = useState('');
  const tell = (error: unknown) => setProblem(String(error));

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

  const play = useFunction((media: MediaObject) => {
    setProblem('');
    setPlaying(media);
    mw.players.main.start(viewId, media).catch(tell);
  });
  const stop = () => {
    setPlaying(undefined);
    mw.players.main.stop().catch(tell);
  };

  return (
    <View style={styles.columns}>
      <View style={styles.column}>
        <FlatList
          testID="channels"
          data={channels}
          extraData={nowOn}
          keyExtractor={({id}) => id}
          renderItem={({item, index}) => (
            <Button isFirst={index === 0} testID={`channel-${item.lcn}`} onPress={() => play(item)}>
              {`${item.lcn}  ${item.name}  ${nowOn.get(item.id) ?? ''}`}
            </Button>
          )}
        />
      </View>
      <View style={styles.wide}>
        <View style={styles.picture}>
          <NativePlayerView viewId={viewId} />
        </View>
        <Line testID="playing">{playing?.name ?? ''}</Line>
        <Position />
        {problem !== '' && <Line testID="problem">{problem}</Line>}
        <View style={styles.row}>
          {films.map(film => (
            <Button key={film.id} testID={`film-${film.id}`} onPress={() => play(film)}>
              {film.name}
            </Button>
          ))}
        </View>
        <View style={styles.row}>
          <Button testID="stop" onPress={stop}>
            {t('chromecast.parentalControl.cancelButton')}
          </Button>
          <Button testID="sign-out" onPress={() => mw.bo.logout().catch(tell)}>
            {t('common.logout')}
          </Button>
        </View>
      </View>
    </View>
  );
}
