import {longDelay} from '@/foundation/core/async';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import {places} from '@/mw/customer/places';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import {stopPlayback} from './stopPlayback';

const logoutPatienceMs = 2000;

/** Servers that do not answer hold nobody up for longer, however often they ask. */
const patientStop = (player: Player): (() => Promise<void>) => {
  let stopping: Promise<void> | undefined;
  const start = () => {
    const patience = longDelay(logoutPatienceMs);
    const end = player
      .stop()
      .then(() => places.settle())
      .finally(() => {
        patience.cancel();
        stopping = undefined;
      });
    return Promise.race([end, patience.promise]);
  };
  return () => (stopping ??= start());
};

/** Owns the players of one login. */
export class PlayersManager {
  readonly main = new Player(PlayerType.MAIN);
  readonly audio = new Player(PlayerType.AUDIO);
  readonly stopBeforeLogout = patientStop(this.main);
  private readonly stopAudio = patientStop(this.audio);

  /** Never rejects. */
  uninitialize(): Promise<void> {
    return stopPlayback({
      main: {stop: this.stopBeforeLogout},
      audio: {stop: this.stopAudio},
      cast: isChromecastSupported() ? ChromecastModule : undefined,
    });
  }
}
