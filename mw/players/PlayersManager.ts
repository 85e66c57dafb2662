import {longDelay} from '@/foundation/core/async';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import {stopPlayback} from './stopPlayback';

const logoutPatienceMs = 2000;

/** Owns the players of one login. */
export class PlayersManager {
  readonly main = new Player(PlayerType.MAIN);
  readonly audio = new Player(PlayerType.AUDIO);

  /** Does not hold a logout up for servers that do not answer. */
  async stopBeforeLogout(): Promise<void> {
    const patience = longDelay(logoutPatienceMs);
    await Promise.race([this.main.stop(), patience.promise]).finally(patience.cancel);
  }

  /** Never rejects. */
  uninitialize(): Promise<void> {
    const {main, audio} = this;
    return stopPlayback({main, audio, cast: isChromecastSupported() ? ChromecastModule : undefined});
  }
}
