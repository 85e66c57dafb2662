import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import {stopPlayback} from './stopPlayback';

/** Owns the players of one login. */
export class PlayersManager {
  readonly main = new Player(PlayerType.MAIN);
  readonly audio = new Player(PlayerType.AUDIO);

  /** Never rejects. */
  uninitialize(): Promise<void> {
    const {main, audio} = this;
    return stopPlayback({main, audio, cast: isChromecastSupported() ? ChromecastModule : undefined});
  }
}
