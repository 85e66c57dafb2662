import {beforeEach, expect, it, vi} from 'vitest';
import {ChromecastConnectionState, ContentType} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {FakeCastSender} from '@/platform/chromecast/testing/FakeCastSender';
import {NativeConnectionState} from '@/platform/chromecast';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {makeChromecastModule} from './ChromecastModule';
import {ChromecastMediaType} from './ChromecastMediaType';
import {mapToChromecastConnectionState} from './connectionState';
import {getMediaByChromecastMedia} from './getMediaByChromecastMedia';
import {mediaToCustomData} from './mediaToCustomData';

const channel = new ChannelObject('c', 'One', 'Channel One', 1);
const event = new EventObject('e', 'News', undefined, new Date(0), new Date(1_800_500), 'c');
const getToken = vi.fn(async () => 'token');

beforeEach(() => {
  installMw({
    bo: {getBackOfficeCode: () => 'BO'},
    catalog: {getChannelById: () => channel, getEventById: async () => event},
    configuration: {zvffProfileName: 'profile', chromecastZvfd: {}},
    customer: {
      id: undefined,
      regionId: 'north',
      currentDevice: undefined,
      currentProfile: undefined,
      mainProfile: undefined,
      isAnonymous: true,
    },
  });
  setBoProxy(
    fake<BOProxy>({
      bo: {getRecordings: async () => []},
      sso: {
        getBoUrl: async () => 'https://bo',
        getCountryCode: () => 'PL',
        getIdentity: () => new CustomerIdentity(''),
        getToken,
      },
    }),
  );
});

it('gives the receiver all that it needs to play as the same guest', async () => {
  expect(await mediaToCustomData(event, 12)).toEqual({
    ZVFFConfig: {profile: 'profile', backoffice: 'BO', zvfd: {}},
    BOConfig: {BOURL: 'https://bo'},
    SSOConfig: {BOToken: 'token', countryCode: 'PL'},
    customer: {
      ssoId: '',
      id: '',
      simSubRegionId: 'north',
      deviceId: '',
      profileId: '',
      mainProfileId: '',
      isAnonymous: true,
    },
    media: {id: 'e', type: 'TSTV', position: 12, duration: 1800.5},
    zelvoChromecastInterfaceVersion: 1,
    debugMode: false,
  });
  const {media} = await mediaToCustomData(channel, 0, ContentType.LIVE, true);
  expect(media).toEqual({id: 'c', type: 'LIVE', position: 0});
  getToken.mockRejectedValueOnce(new TypeError('signed out'));
  await expect(mediaToCustomData(event, 0)).rejects.toThrow('signed out');
});

it('finds what the receiver plays', async () => {
  const found = await Promise.all(
    Object.values(ChromecastMediaType)
      .filter(type => type !== ChromecastMediaType.VOD)
      .map(type => getMediaByChromecastMedia('id', type)),
  );
  expect(found).toEqual([channel, undefined, event, undefined]);
});

it('follows the session, and ends it even when nothing can be stopped', async () => {
  const sender = new FakeCastSender([{id: 'tv', name: 'Living room'}]);
  const cast = makeChromecastModule(sender);
  const {Connected, Disconnected} = ChromecastConnectionState;
  expect(await cast.getConnectionDetails()).toEqual({connectionState: Disconnected, device: null});
  await cast.connectDevice('tv');
  expect(await cast.getConnectionDetails()).toEqual({connectionState: Connected, device: sender.devices[0]});
  sender.failing.add('stop');
  await cast.teardown();
  expect(sender.connected).toBeUndefined();
  sender.failing.add('disconnectAllDevices');
  await expect(cast.teardown()).resolves.toBeUndefined();
  expect(mapToChromecastConnectionState(NativeConnectionState.Disconnecting)).toBe(Disconnected);
});
