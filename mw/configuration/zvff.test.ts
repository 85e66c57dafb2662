/*
 * Exercises ZvffLoader with made-up profiles and overrides and a stubbed `fetch`, so that no case
 * reaches a network. A case builds a loader, sets a profile, awaits setBackOffice and looks at the
 * merged tree; without a profile the last step is refused. Above the back office rank, in rising
 * order, the remote answer, the branded and the local override, the page's override file and the
 * developer's saved configuration. The cases settle which layer wins and how a failure surfaces.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import type {ConfigurationLayer, ConfigurationProfile} from './ConfigurationTree';
import {ZvfdMapper} from './ZvfdMapper';
import {ZvffLoader} from './zvff';

const uxm = {EnabledRemoteZVFD: true, UXMURL: 'http://uxm', UXMTenant: 't1'};
const operator = {BOURL: 'http://bo', BOType: 'CRV8', SSOType: 'Ostreva'};

/**
 * Entries differ by what they lack: `heir` has no back offices of its own, `orphan` and `lone`
 * refer to entries that do not exist, and `pointed` knows the UX manager but no back office.
 * `main` carries a Profiles member that must not reach the tree.
 */
const profiles: Record<string, ConfigurationProfile> = {
  common: {UI: {HelpURL: 'common', UXMLoginSlug: 'common'}, BackOffices: {shared: {}}},
  operator: {
    UseProfile: 'common',
    Enabled: true,
    UI: {UXMLoginSlug: 'operator', SwimlaneContentLimit: 1},
    BackOffices: {
      features: {UI: {SwimlaneContentLimit: 2, InactivityTimeout: 2}},
      main: {UseFeatures: 'features', UI: {InactivityTimeout: 3}, Profiles: {UI: {}}, VOD: null},
      remote: {Environment: {...uxm, ...operator}},
      pointed: {Environment: uxm},
      lone: {UseFeatures: 'unknown'},
    },
  },
  heir: {UseProfile: 'common'},
  orphan: {UseProfile: 'unknown', UI: {HelpURL: 'orphan'}},
};

/**
 * Overrides are off and the device is no browser unless a case says otherwise, so the page's
 * override file is not asked for by default.
 */
const loaderWith = (sources: Partial<ConstructorParameters<typeof ZvffLoader>[0] & object> = {}) =>
  new ZvffLoader({
    baseConfig: {Profiles: profiles},
    localConfig: {Enabled: false},
    brandedLocalConfig: {Enabled: false},
    isAnyBrowser: false,
    ...sources,
  });

const server = vi.fn<(url: string, init?: RequestInit) => Promise<Response>>();
const headers = {'Content-Type': 'application/json'};
/**
 * Encoded twice, because the answer carries the configuration as JSON text inside JSON.
 */
const remote = (layer: unknown) =>
  new Response(JSON.stringify({configuration: JSON.stringify(layer)}), {headers});
const info = vi.fn();

beforeEach(async () => {
  // Storage is shared by the cases, so what one of them saves must not become a layer of the next.
  await asyncStorage.clear();
  vi.stubGlobal('fetch', server);
  // The reset also drops one-time answers that a case left unused. Until a case says otherwise,
  // the server has nothing.
  server.mockReset().mockResolvedValue(new Response('', {status: 404}));
  for (const level of ['debug', 'warn', 'error'] as const) vi.spyOn(Log, level).mockImplementation(() => {});
  // Kept in a variable because a case below searches what was logged.
  vi.spyOn(Log, 'info').mockImplementation(info.mockReset());
  setBoProxy(fake<BOProxy>({sso: {getCountryCode: () => null}}));
  installMw({
    bo: {isLoggedIn: false},
    configuration: {httpRequestTimeout: 15_000, isOverwriteUserAgentEnabled: false, uiLanguage: 'en'},
  });
});
afterEach(() => vi.unstubAllGlobals());

describe('layers', () => {
  it('rise from the defaults over the profiles to the back office', async () => {
    const loader = loaderWith();
    loader.setProfile('operator');
    // HelpURL is inherited from `common`, UXMLoginSlug is set by both profiles and taken from
    // `operator`, and the timeout is still the default.
    expect(loader.getConfig().UI).toMatchObject({
      HelpURL: 'common',
      UXMLoginSlug: 'operator',
      InactivityTimeout: 120,
    });
    await loader.setBackOffice('main');
    // `features` sets both numbers to 2 and `main` only the timeout to 3. A limit of 2 with a
    // timeout of 3 thus shows that the features come over the profile and below the entry that
    // uses them.
    expect(loader.getConfig().UI).toMatchObject({
      HelpURL: 'common',
      SwimlaneContentLimit: 2,
      InactivityTimeout: 3,
      StylingDefaultName: 'zelvo5',
    });
    expect(loader.getConfig()).not.toHaveProperty('Enabled');
    expect(loader.getConfig()).not.toHaveProperty('Profiles');
    expect([loader.getProfileName(), loader.getBackOfficeCode()]).toEqual(['operator', 'main']);

    await loader.setBackOffice('lone');
    // Another back office starts again from the profile: the 2 and 3 of `main` are gone. The
    // unknown UseFeatures is passed over without an error.
    expect(loader.getConfig().UI).toMatchObject({SwimlaneContentLimit: 1, InactivityTimeout: 120});
    expect(server).not.toHaveBeenCalled();
  });

  it('take the back offices of the inherited profile where the own one has none', async () => {
    const loader = loaderWith();
    loader.setProfile('heir');
    // Found through UseProfile, since `heir` lists none.
    await expect(loader.setBackOffice('shared')).resolves.toBeUndefined();
    loader.setProfile('orphan');
    // An unknown parent does not keep the profile's own values from applying.
    expect(loader.getConfig().UI.HelpURL).toBe('orphan');
  });

  it('replace nested records whole, and leave the defaults of the next reset alone', () => {
    const loader = loaderWith();
    // Null means two things here: for a key it is a value and replaces what was there, for a whole
    // section it is ignored, so EPGPastRange keeps its 14.
    loader.applyConfig({
      UI: {FastScrollSpeed: {EPGGrid: {VerticalVelocityMin: 1}}, MainMenuSlug: null},
      EPG: null,
    });
    expect(loader.getConfig().UI.FastScrollSpeed).toEqual({EPGGrid: {VerticalVelocityMin: 1}});
    expect(loader.getConfig().UI.MainMenuSlug).toBeNull();
    expect(loader.getConfig().EPG.EPGPastRange).toBe(14);
    // Changes the list in place. If the tree shared its arrays with the defaults, the added 1
    // would still be there after the reset.
    loader.getConfig().Playback.PlaybackRewindSkips.push(1);
    loader.resetConfig();
    expect(loader.getConfig().UI.FastScrollSpeed.EPGGrid.VerticalVelocityMax).toBe(45);
    expect(loader.getConfig().Playback.PlaybackRewindSkips).toEqual([10, 30, 60, 300]);
  });

  it('are refused by name when something is missing', async () => {
    const loader = loaderWith();
    await expect(loader.setBackOffice('main')).rejects.toMatchObject({message: 'Profile not set!'});
    expect(() => loader.setProfile('x')).toThrow('Profile x is missing!');
    loader.setProfile('operator');
    const missing = {type: ErrorType.ImproperConfiguration, message: 'Backoffice x is missing!'};
    await expect(loader.setBackOffice('x')).rejects.toMatchObject(missing);
    // A refused code is not taken for the current one.
    expect(loader.getBackOfficeCode()).toBe('');
    // A new base configuration counts from the next setProfile on.
    loader.overrideBaseConfig({});
    expect(() => loader.setProfile('operator')).toThrow('Profiles node is missing!');
  });
});

describe('remote configuration and overrides', () => {
  const withRemote = async (answer: () => Promise<Response>, sources = {}) => {
    // Only the UX manager answers; a request to another address is rejected and would fail the
    // case.
    server.mockImplementation(url => (url.startsWith('http://uxm') ? answer() : Promise.reject('offline')));
    const loader = loaderWith(sources);
    loader.setProfile('operator');
    await loader.setBackOffice('remote');
    return loader;
  };

  it('wins over the back office, but sets neither empty values nor hidden sections', async () => {
    const layer = {
      UI: {HelpURL: '', SwimlaneContentLimit: 0, UXMLoginSlug: 'remote'},
      PVR: {EnabledNPVR: false},
      DemoFeatures: {EnabledBOSelection: true},
    };
    const loader = await withRemote(async () => remote(layer));
    const tree = loader.getConfig();
    // The empty HelpURL is dropped and leaves the profile's text in place, while 0 replaces the
    // profile's 1.
    expect(tree.UI).toMatchObject({HelpURL: 'common', SwimlaneContentLimit: 0, UXMLoginSlug: 'remote'});
    expect([tree.PVR.EnabledNPVR, tree.DemoFeatures.EnabledBOSelection]).toEqual([false, false]);
    // The 2 at the end is the version asked for when no override names another.
    expect(server.mock.lastCall?.[0]).toBe('http://uxm/cms/t1/clientconfiguration/versions/2');
  });

  it.each([
    [
      'not found',
      404,
      '{}',
      ErrorType.RemoteZvfdNotFound,
      'Lack of suitable configuration in configuration service.',
    ],
    [
      'a server error',
      500,
      '{}',
      ErrorType.RemoteZvfdUnknownError,
      'The configuration service is not available',
    ],
    ['a malformed text', 200, '{"configuration":"{"}', ErrorType.RemoteZvfdUnknownError, 'JSON'],
  ])('fails with its own errors after %s', async (_, status, body, type, message) => {
    // The malformed case is a good HTTP answer whose inner text, a lone brace, cannot be parsed.
    // It ends as the unknown error but keeps the message of parseLayer.
    const answer = async () => new Response(body, {status, headers});
    await expect(withRemote(answer)).rejects.toMatchObject({type, message: expect.stringContaining(message)});
  });

  it('tells apart a device without a network', async () => {
    // With the device offline the failure passes through unchanged instead of becoming
    // RemoteZvfdUnknownError.
    vi.stubGlobal('navigator', {onLine: false});
    const failure = await withRemote(() => Promise.reject(new TypeError('offline'))).catch(
      (error: unknown) => error,
    );
    expect(failure).toBeInstanceOf(Error);
    expect(failure).toMatchObject({type: ErrorType.NetworkNoConnection});
  });

  it('yields to the overrides, the developer’s above all', async () => {
    const web: ConfigurationLayer = {
      UI: {UXMRegistrationSlug: 'web', UXMLoginSlug: 'web'},
      SSO: {Key: 'S3CRET'},
    };
    server.mockImplementation(async url =>
      url.startsWith('http://uxm')
        ? remote({UI: {HelpURL: 'remote', UXMLoginSlug: 'remote'}, Debugging: {EnabledZvfdOverride: true}})
        : new Response(JSON.stringify(web), {headers}),
    );
    const loader = loaderWith({
      isAnyBrowser: true,
      brandedLocalConfig: {Enabled: true, UI: {HelpURL: 'branded', UXMWelcomePageSlug: 'branded'}},
      localConfig: {Enabled: true, SchemaVersion: '7', UI: {HelpURL: 'local', UXMRegistrationSlug: 'local'}},
    });
    await loader.saveDevConfig({UI: {UXMLoginSlug: 'developer'}});
    loader.setProfile('operator');
    loader.applyConfig({DemoFeatures: {EnabledBOSelection: true}});
    await loader.setBackOffice('remote');
    // The keys overlap on purpose: `local` beats `branded` and `remote` on HelpURL, `web` beats
    // `local` on the registration slug, and `developer` beats `web` on the login slug.
    // UXMWelcomePageSlug stays `branded` because no layer above sets it.
    expect(loader.getConfig().UI).toMatchObject({
      HelpURL: 'local',
      UXMWelcomePageSlug: 'branded',
      UXMRegistrationSlug: 'web',
      UXMLoginSlug: 'developer',
    });
    expect(loader.getSelectableBackOffices()).toEqual([]);
    // The page's file is fetched before the UX manager is asked, although it is applied over its
    // answer. The 7 comes from the local override's SchemaVersion.
    expect(server.mock.calls.map(([url]) => url)).toEqual([
      'zvfd-deploy-override.json',
      'http://uxm/cms/t1/clientconfiguration/versions/7',
    ]);
    // The page's file may carry keys, so its values must stay out of the log.
    expect(JSON.stringify(info.mock.calls)).not.toContain('S3CRET');
  });

  it('goes on without an override where the page has none', async () => {
    server.mockResolvedValue(new Response('{}', {status: 404, headers}));
    const loader = loaderWith({isAnyBrowser: true});
    loader.setProfile('operator');
    await expect(loader.setBackOffice('main')).resolves.toBeUndefined();
  });

  // Only a 404 means that there is no override. In these cases it stays unknown whether the page
  // has one, so setBackOffice fails instead of going on without it.
  it.each([
    ['is refused', async () => new Response('', {status: 403})],
    ['is a page', async () => new Response('<html></html>')],
    ['does not come', () => Promise.reject(new TypeError('cut'))],
  ])('asks no other operator when the page’s override %s', async (_, answer) => {
    server.mockImplementation(answer);
    const loader = loaderWith({isAnyBrowser: true});
    loader.setProfile('operator');
    const failure = await loader.setBackOffice('remote').catch((error: unknown) => error);
    expect(isPassingError(failure)).toBe(true);
    // The one request was for the page's file; the UX manager was not reached.
    expect(server).toHaveBeenCalledOnce();

    // The failure leaves nothing behind: the same loader asks again and succeeds.
    server.mockImplementation(async url => (url.startsWith('http://uxm') ? remote({}) : new Response('{}')));
    await expect(loader.setBackOffice('remote')).resolves.toBeUndefined();
  });

  it('is not enough without a back office and a sign-on', async () => {
    const loader = loaderWith();
    loader.setProfile('operator');
    // The empty SSOType is removed from the answer like any empty value, so it counts as lacking
    // and the error names it.
    server.mockResolvedValueOnce(remote({Environment: {...operator, SSOType: ''}}));
    const failure = await loader.setBackOffice('pointed').catch((error: unknown) => error);
    expect(failure).toMatchObject({
      type: ErrorType.RemoteZvfdUnknownError,
      message: expect.stringMatching(/lacks SSOType$/),
    });
    expect(isPassingError(failure)).toBe(true);
    // With all three keys present the same loader succeeds.
    server.mockResolvedValueOnce(remote({Environment: operator}));
    await expect(loader.setBackOffice('pointed')).resolves.toBeUndefined();
  });
});

it('removes what is empty, depth first', () => {
  // `c` goes first, which empties `b` and then `a`. The list loses its empty text and empty record
  // and closes up to [1], while false and 0 stay.
  const value = {a: {b: {c: null}}, list: ['', 1, {}], empty: [], no: false, zero: 0};
  expect(ZvfdMapper.removeEmpty(value)).toEqual({list: [1], no: false, zero: 0});
  expect(ZvfdMapper.zvfdSectionsFromJson({configuration: ''})).toEqual({});
});
