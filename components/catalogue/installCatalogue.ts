/*
 * Installs a middleware with fixed answers, so that components can be drawn without a server.
 * Parts that components listen to are real emitters or objects whose listener methods do nothing,
 * which lets them subscribe without failing. Pictures and channels come from the drawn samples,
 * and the picture address is adapted to the size asked for.
 */
import {isDownload, Picture, type PictureType} from '@/foundation/domain';
import type {Pictured} from '@/mw/catalog/getPictureUrl';
import {EventEmitter} from '@/foundation/events';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {Profile} from '@/mw/customer/Profile';
import type {DownloadEvents} from '@/mw/downloads/DownloadEvent';
import {UserInactivityState} from '@/mw/inactivity/InactivityMonitor';
import type {MWModulesEvents} from '@/mw/mw';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {channels} from './mediaSamples';

/** The middleware as the catalogue's components see it. To be called before any of them is loaded. */
export function installCatalogue(): void {
  setBoProxy(fake<BOProxy>({reportingManager: null}));
  // A drawing takes the shape that it is asked for, as the image service gives it.
  const getPictureUrl = (pictured: Pictured, _type: PictureType, width: number, height: number): string => {
    // Downloads leave first, because the code below reads a picture or a list of pictures.
    if (isDownload(pictured)) return '';
    // Takes the picture itself or the first of the item's pictures. An item with an empty list
    // gives an empty address, not an error.
    const {url = ''} = (pictured instanceof Picture ? pictured : pictured.pictures[0]) ?? {};
    // Works on the encoded text, where %22 is a quote, %20 a space and %3D an equals sign. For 320
    // by 180 it puts width="320" height="180" before viewBox. Logos have viewBox right after the
    // tag name, so nothing matches and they keep their own size.
    return url.replace(
      'svg%22%20viewBox',
      `svg%22%20width%3D%22${width}%22%20height%3D%22${height}%22%20viewBox`,
    );
  };
  installMw({
    cms: {stylingApplied: async () => {}},
    system: {isKeyboardFocused: () => false, setInputFocused: () => {}},
    players: {main: {on: () => {}, off: () => {}}},
    downloadManager: new EventEmitter<DownloadEvents>(),
    modulesEmitter: new EventEmitter<MWModulesEvents>(),
    inactivityMonitor: Object.assign(new EventEmitter(), {userInactivityState: UserInactivityState.Active}),
    liveEventStatusUpdater: {usesApi: true, addListener: () => {}, removeListener: () => {}},
    customer: Object.assign(new EventEmitter(), {
      currentProfile: fake<Profile>({
        isPCEnabled: false,
        protectAdultContent: false,
        isOnWatchList: () => false,
      }),
    }),
    catalog: Object.assign(new EventEmitter(), {
      getPictureUrl,
      isChannelEntitled: () => true,
      // Looks in the same list that the sample events refer to by id; an unknown id gives
      // undefined.
      getChannelById: (id: string) => channels.find(channel => channel.id === id),
    }),
    configuration: {
      timeFormat: 'HH:mm',
      dateFormat: 'DD/MM/YYYY',
      hideEpisodeMetadata: false,
      showEpisodeDuration: true,
      showEpisodeTitleInsteadOfSeriesTitle: false,
      oneChannelUIEnabled: false,
      keepStatesOfRecordings: false,
      isTilePlaybackEnabled: false,
      enabledWatchlist: true,
      liveEventDefaultDurationInMins: 120,
    },
  });
}
