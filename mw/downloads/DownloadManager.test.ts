import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate, createVoidPromise} from '@/foundation/core/async';
import {Error as MWError, ErrorType} from '@/foundation/core/errors';
import {DownloadStatus, EntitlementState, RetryApprovalErrorType} from '@/foundation/domain';
import {BODownloadStatus} from '@/mw/bo-proxy/bo/BODownloadStatus';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Device} from '@/mw/customer/Device';
import {SystemNotification} from '@/mw/developer/SystemNotification';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {mw} from '@/mw/mw';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import type {NativeDownload} from '@/platform/downloads';
import {FakeDownloads} from '@/platform/downloads/testing/FakeDownloads';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {DownloadEvent} from './DownloadEvent';
import {DownloadManager} from './DownloadManager';
import {DownloadManagerModuleAndroidImpl} from './DownloadManagerModule';
import {DownloadManagerModuleImpl} from './DownloadManagerModuleImpl';
import {downloadParser} from './downloadParser';
import {scheduleDownload} from './scheduleDownload';

const {Complete, Downloaded, Failed, InProgress, Registered, Removing} = DownloadStatus;
const namespace = 'profile/BO/customer';

type Changes = Partial<Omit<NativeDownload, 'data'>> & {data?: Partial<NativeDownload['data']>};

const record = (id: string, {data, ...rest}: Changes = {}): NativeDownload => ({
  id,
  url: `https://cdn/${id}.mpd`,
  mediaSize: 10,
  status: Downloaded,
  progress: 100,
  ...rest,
  data: {
    downloadId: `d-${id}`,
    contentId: `stream-${id}`,
    name: `Film ${id}`,
    approved: false,
    parentalRatings: [],
    duration: 60,
    errorCode: 0,
    ...data,
  },
});

let engine: FakeDownloads;
let manager: DownloadManager;
let told: [string, unknown][];
let registered: {assetId: string; status: BODownloadStatus}[];
const approveDownload = vi.fn(async (_id: string) => {});
const deleteDownloads = vi.fn(async (_device: Device, _ids: string[]) => {});
const startDownload = vi.fn(async (id: string) => `d-${id}`);
const destroySession = vi.fn(async () => {});
const notify = vi.spyOn(SystemNotification, 'notify').mockImplementation(() => {});

const keep = async (...records: NativeDownload[]) => {
  await engine.initialize(namespace);
  for (const item of records) await engine.startDownload(item);
};
const approvals = () => Object.fromEntries([...manager.downloads].map(([id, {status}]) => [id, status]));

beforeEach(() => {
  vi.clearAllMocks();
  [told, registered] = [[], []];
  engine = new FakeDownloads();
  manager = new DownloadManager(new DownloadManagerModuleAndroidImpl(engine));
  for (const event of Object.values(DownloadEvent)) manager.on(event, payload => told.push([event, payload]));
  installMw({
    bo: {getBackOfficeCode: () => 'BO'},
    configuration: {isDownloadEnabled: true, zvffProfileName: 'profile'},
    customer: {currentDevice: new Device('device', 'Phone')},
    downloadManager: manager,
  });
  setBoProxy(
    fake<BOProxy>({
      bo: {approveDownload, deleteDownloads, getDownloadsList: async () => registered, startDownload},
      playbackSessionManager: {
        createSession: async ({media}) =>
          new PlaybackSession('s', [Object.assign({url: `https://cdn/${media.id}`}, {streamId: 'stream'})]),
        destroySession,
      },
      sso: {getIdentity: () => new CustomerIdentity('customer')},
    }),
  );
});

afterEach(() => manager.uninitialize());

describe('at the start', () => {
  const {Approved, Unapproved} = BODownloadStatus;

  it('removes what only one side knows and keeps the rest', async () => {
    await keep(record('both', {data: {approved: true}}), record('local'));
    registered = [
      {assetId: 'both', status: Approved},
      {assetId: 'remote', status: Approved},
    ];
    await manager.initialize();
    expect(approvals()).toEqual({both: Complete});
    expect([...(engine.stores.get(namespace)?.keys() ?? [])]).toEqual(['both']);
    expect(deleteDownloads).toHaveBeenCalledWith(expect.objectContaining({id: 'device'}), ['remote']);
  });

  it('removes nothing once the user has signed out', async () => {
    await keep(record('local'));
    const start = manager.initialize();
    await manager.uninitialize();
    await start;
    expect(engine.stores.get(namespace)?.size).toBe(1);
  });

  it.each([
    ['approved meanwhile', Approved, 0, Complete, 0],
    ['no connection then', Unapproved, RetryApprovalErrorType.NetworkNoConnection, Complete, 1],
    ['token refused then', Unapproved, RetryApprovalErrorType.BOInvalidAuthentication, Complete, 1],
    ['finished while nobody listened', Unapproved, 0, Complete, 1],
    ['refused for good', Unapproved, ErrorType.UnknownError, Failed, 0],
  ])('settles an approval, %s', async (_case, status, errorCode, expected, tries) => {
    await keep(record('a', {data: {errorCode}}));
    registered = [{assetId: 'a', status}];
    await manager.initialize();
    expect(approvals()).toEqual({a: expected});
    expect(approveDownload).toHaveBeenCalledTimes(tries);
    const [download] = await engine.getDownloads();
    expect(download?.data.approved).toBe(expected === Complete);
  });
});

describe('a running download', () => {
  beforeEach(async () => {
    await keep(record('a', {status: InProgress, progress: 0}));
    registered = [{assetId: 'a', status: BODownloadStatus.Unapproved}];
    await manager.initialize();
  });

  it('is told of, approved once it has all, and announced as complete', async () => {
    engine.change({id: 'a', progress: 0.4, status: InProgress});
    engine.change({id: 'a', progress: 0.6, status: InProgress});
    engine.change({id: 'a', progress: 99, status: InProgress});
    engine.change({id: 'a', progress: 100, status: Downloaded});
    await vi.waitFor(() => expect(notify).toHaveBeenCalledTimes(2));
    expect(told.map(([, payload]) => payload)).toMatchObject([
      {id: 'a', progress: 0.4, status: InProgress},
      {id: 'a', progress: 0.6, status: InProgress},
      {id: 'a', progress: 99, status: InProgress},
      {id: 'a', progress: 100, status: Complete},
    ]);
    const [[begun], [complete]] = notify.mock.calls as [[object], [object]];
    expect(begun).toMatchObject({title: 'Film a', threadId: 'a', showProgress: true, progress: 0.6});
    expect(complete).toMatchObject({title: 'Film a', id: 'id' in begun && begun.id});
    expect(complete).not.toHaveProperty('showProgress');
  });

  it.each([
    [ErrorType.HttpConflict, Complete, 0],
    [ErrorType.SSOUserInfoNotResponding, Failed, RetryApprovalErrorType.HttpTimeout],
    [ErrorType.SSOTokenEndpointNotAccessible, Failed, RetryApprovalErrorType.NetworkRequestFailed],
    [ErrorType.HttpForbidden, Failed, ErrorType.HttpForbidden],
  ])('whose approval fails with %s ends as %s', async (type, status, errorCode) => {
    approveDownload.mockRejectedValueOnce(new MWError(type));
    engine.change({id: 'a', progress: 100, status: Downloaded});
    await vi.waitFor(() => expect(told).toHaveLength(1));
    const download = await manager.getDownloadForMediaId('a');
    expect([download.status, download.errorCode]).toEqual([status, errorCode]);
    const [kept] = await engine.getDownloads();
    expect(kept?.data.errorCode).toBe(errorCode);
  });

  it('that is listed during its approval is complete in the list as well', async () => {
    approveDownload.mockImplementationOnce(async () => void (await manager.getDownloads()));
    engine.change({id: 'a', progress: 100, status: Downloaded});
    await vi.waitFor(() => expect(told).toHaveLength(1));
    expect((await manager.getDownloadById('a')).isPlayable).toBe(true);
  });

  it('is not listed once it is being removed', async () => {
    await keep(record('b', {status: Removing}));
    expect((await manager.getDownloads()).map(({id}) => id)).toEqual(['a']);
  });

  it('stays when the device cannot remove it', async () => {
    vi.spyOn(engine, 'removeDownloads').mockRejectedValueOnce(new TypeError('refused'));
    await expect(manager.removeDownloads(['a'])).rejects.toThrow('refused');
    expect([told, deleteDownloads.mock.calls]).toEqual([[], []]);
    expect((await manager.getDownloadById('a')).id).toBe('a');
  });

  it('is gone with its file, also without network; the next start tells the back office', async () => {
    deleteDownloads.mockRejectedValueOnce(new MWError(ErrorType.NetworkNoConnection));
    await manager.removeDownloads(['a']);
    expect(told).toEqual([[DownloadEvent.DownloadRemoved, {id: 'a'}]]);
    await expect(manager.getDownloadById('a')).rejects.toMatchObject({type: ErrorType.InvalidParameter});
    await manager.uninitialize();
    await manager.initialize();
    expect(deleteDownloads.mock.calls.map(([, ids]) => ids)).toEqual([['a'], ['a']]);
  });

  it('is no longer listened to after a logout', async () => {
    await manager.uninitialize();
    engine.change({id: 'a', progress: 50, status: InProgress});
    expect(told).toEqual([]);
  });
});

describe('a new download', () => {
  const title = (downloadable = true) => {
    const film = new TitleObject('film', 'Film', undefined, undefined, undefined, downloadable);
    film.entitlementState = EntitlementState.Entitled;
    const content = new ContentObject('content', [], EntitlementState.Entitled);
    const [past, future] = [new Date(0), new Date(Date.now() + 1e9)];
    film.contents = [
      Object.assign(content, {
        entitlementEnd: future,
        firstAvailability: past,
        lastAvailability: future,
        duration: 5400,
      }),
    ];
    return film;
  };

  it('is registered on both sides and started', async () => {
    await engine.initialize(namespace);
    expect(await scheduleDownload(title())).toBe('film');
    expect(await engine.getDownloads()).toMatchObject([
      {id: 'film', status: Registered, data: {downloadId: 'd-film', contentId: 'stream', duration: 5400}},
    ]);
    expect((await manager.getDownloadById('film')).status).toBe(Registered);
  });

  it('of a film that has just been removed begins when its old record has gone, which would take the new one along', async () => {
    await engine.initialize(namespace);
    await scheduleDownload(title());
    startDownload.mockClear();
    const removal = createVoidPromise();
    deleteDownloads.mockReturnValueOnce(removal.promise);
    await manager.removeDownloads(['film']);
    const again = scheduleDownload(title());
    await awaitImmediate();
    expect(startDownload).not.toHaveBeenCalled();
    // The room is for another film.
    expect(await scheduleDownload(Object.assign(title(), {id: 'other'}))).toBe('other');
    removal.resolve();
    expect(await again).toBe('film');
  });

  it.each([
    ['an adult', true, {blockUnratedMovies: false}, true],
    ['an unrated', false, {blockUnratedMovies: true}, true],
    ['an unrated', false, {blockUnratedMovies: false}, false],
  ])('of %s film (%s) is locked as the film is: %j', async (_name, isAdult, settings, isLocked) => {
    Object.assign(mw.customer, {currentProfile: {isPCEnabled: true, ...settings}});
    Object.assign(mw.configuration, {pcPolicy: {isBlocked: () => false}});
    const film = Object.assign(title(), {isAdult});
    await engine.initialize(namespace);
    await scheduleDownload(film);
    const kept = (await engine.getDownloads()).map(downloadParser);
    expect([film, ...kept].map(media => media.isBlocked())).toEqual([isLocked, isLocked]);
  });

  it('of an earlier version, which did not say what is for adults, is locked unless it has a rating', () => {
    const ratings = [[], [{authority: 'a', value: 'G', minimumAge: 0}]];
    const kept = ratings.map(parentalRatings => downloadParser(record('a', {data: {parentalRatings}})));
    expect(kept.map(({isAdult}) => isAdult)).toEqual([true, false]);
  });

  it('that the back office refuses leaves no playback session behind', async () => {
    startDownload.mockRejectedValueOnce(new MWError(ErrorType.HttpForbidden));
    await expect(scheduleDownload(title())).rejects.toMatchObject({type: ErrorType.HttpForbidden});
    expect(destroySession).toHaveBeenCalledTimes(1);
  });

  it('of a title that cannot be downloaded fails with an error that no popup shows', async () => {
    const failure: unknown = await scheduleDownload(title(false)).catch((error: unknown) => error);
    expect(failure).toMatchObject({
      message: 'scheduleDownload: download not supported for media: film',
    });
    expect(failure).not.toBeInstanceOf(MWError);
  });
});

describe('the device', () => {
  it.each([
    [Downloaded, false, 0, Downloaded],
    [Downloaded, true, 0, Complete],
    [Downloaded, false, 2000, Failed],
    [InProgress, false, 7, Failed],
    [InProgress, false, 0, InProgress],
  ])('that keeps %s, approved %s and code %s means %s', (status, approved, errorCode, expected) => {
    const download = downloadParser(record('a', {status, progress: 49.5, data: {approved, errorCode}}));
    expect([download.status, download.progress]).toEqual([expected, 50]);
  });

  it('tells captions from subtitles', async () => {
    const texts = ['CC1', 'cc', 'subtitle'].map(type => ({id: type, type}));
    engine.mediaDescription = JSON.stringify({audioTracks: [], videoTracks: [], textTracks: texts});
    const film = new TitleObject('film');
    const session = {id: '', media: film, playable: new ContentObject('c'), asset: {url: ''}};
    const {closedCaptionTracks, subtitleTracks} = await manager.getMediaDescription(session);
    expect([closedCaptionTracks.tracks.length, subtitleTracks.tracks.length]).toEqual([2, 1]);
  });

  it('without an engine refuses', async () => {
    const device = new DownloadManagerModuleImpl();
    await expect(device.initialize('')).rejects.toMatchObject({
      type: ErrorType.NotImplemented,
      message: 'initialize is not supported yet on this device',
    });
    expect(() => device.addListener('downloadChanged', () => {})).toThrow(
      'add Listener is not supported on this device',
    );
    await expect(device.removeDownloads([])).rejects.toMatchObject({
      type: ErrorType.NotSupported,
      message: 'removeDownloads is not supported on this device',
    });
  });
});
