/*
 * Runs file names, storage and caches against an in-memory file system and a plain record that
 * takes the place of the volatile storage. The caches download through a FilesStorage, which
 * writes to the file system, while their revision metadata goes to the record. Because both
 * outlive a single cache object, a test can build a second cache on them and see what a restart
 * would find.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {PictureMode} from '@/foundation/domain/pictures';
import {asyncStorage} from '@/foundation/storage';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {MemoryFileSystem} from '@/platform/files/testing/MemoryFileSystem';
import {fake} from '@/testing/fake';
import {FilesCache, FilesStorage, generateImageRequest, ImagesCache, RemovePredicates} from '.';
import {fromFileName, getExtension, toFileName} from './fileNames';

/**
 * What has been written to the volatile storage, by key. It is replaced before each test, so no
 * metadata passes from one test to the next.
 */
let saved: Record<string, string>;

beforeEach(() => {
  saved = {};
  vi.spyOn(asyncStorage, 'getVolatileItem').mockImplementation(async key => saved[key] ?? null);
  vi.spyOn(asyncStorage, 'setVolatileItem').mockImplementation(async (key, value) => {
    saved[key] = value;
  });
  // These levels are silenced but still recorded, which lets the revision test check the warning.
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
});
afterEach(() => void vi.restoreAllMocks());

describe('file names', () => {
  // The slash and the Base64 signs keep their length: "ab/c+d==" becomes "ab_c+d==". A literal
  // underscore must therefore be escaped, or it would come back as a slash: "a_b~c.d" becomes
  // "a~5fb~7ec~2ed", and ".." becomes "~2e~2e".
  it.each(['logo', 'ab/c+d==', '..', '../../secret', 'a_b~c.d', 'č %2F?#', ''])('%j comes back', text => {
    const name = toFileName(text);
    expect(name).toMatch(/^[\w+=~-]*$/);
    expect(fromFileName(name)).toBe(text);
  });

  // The query and fragment are cut off first, so "1.jpg" does not count, and then the host, so
  // ".example" does not either. A dot in a folder name fails because the match has to reach the
  // end of the path.
  it.each([
    ['https://h/a.b/pic.png?x=1.jpg#y', '.png'],
    ['https://h/a.b/pic', ''],
    ['https://host.example', ''],
    ['https://h/pic.p/../../x', ''],
  ])('the extension of %s is "%s"', (url, extension) => expect(getExtension(url)).toBe(extension));
});

describe('FilesStorage', () => {
  it('keeps what it could download and finds it again', async () => {
    // An address containing "missing" fails to download, so background is absent from both results
    // below.
    const system = new MemoryFileSystem(url => !url.includes('missing'));
    const storage = new FilesStorage('styling', system);
    const files = {'logo/big': 'https://h/logo.png?v=2', background: 'https://h/missing.jpg'};
    // The path is made of the storage's name, the namespace and the file name. "logo/big" turns
    // into "logo_big", and ".png" comes from the address without its "?v=2".
    const local = {'logo/big': 'file:///documents/styling/7/logo_big.png'};
    await expect(storage.downloadFiles('7', files)).resolves.toEqual(local);
    await expect(storage.readNamespaces()).resolves.toEqual({7: local});
  });

  it('cannot be led out of its folder', async () => {
    const system = new MemoryFileSystem();
    // The namespace, the name and the address all try to climb. The address has no extension after
    // its last slash, so the pattern below can forbid dots altogether and demand exactly one
    // folder and one file.
    await new FilesStorage('styling', system).downloadFiles('..', {'../../x': 'https://h/a.b/../../c'});
    expect([...system.files.keys()]).toEqual([
      expect.stringMatching(/^\/documents\/styling\/[^/.]+\/[^/.]+$/),
    ]);
  });

  // Each row holds a predicate, the names given to it, and which of 6, 7 and 8 it removes.
  it.each([
    [RemovePredicates.All, [], ['6', '7', '8']],
    [RemovePredicates.Except, ['7'], ['6', '8']],
    [RemovePredicates.Matching, ['7'], ['7']],
  ])('removes namespaces', async (predicate, names, removed) => {
    const storage = new FilesStorage('styling', new MemoryFileSystem());
    for (const namespace of ['6', '7', '8']) await storage.downloadFiles(namespace, {a: 'https://h/a.png'});
    await expect(storage.removeNamespaces(predicate, names)).resolves.toEqual(removed);
    const left = Object.keys(await storage.readNamespaces());
    // A namespace that was both reported and left would appear twice here, and one that was lost
    // would be absent; either breaks the equality.
    expect([...left, ...removed].sort()).toEqual(['6', '7', '8']);
  });

  it('answers with nothing where there is nothing, or no file system at all', async () => {
    const empty = new FilesStorage('styling', new MemoryFileSystem());
    await expect(empty.readNamespaces()).resolves.toEqual({});
    await expect(empty.removeNamespaces(RemovePredicates.All)).resolves.toEqual([]);
    // Without a file system the calls resolve to empty results instead of rejecting.
    const none = new FilesStorage('styling');
    await expect(none.downloadFiles('7', {a: 'https://h/a.png'})).resolves.toEqual({});
    await expect(none.readNamespaces()).resolves.toEqual({});
    await expect(none.removeNamespaces(RemovePredicates.All)).resolves.toEqual([]);
  });
});

describe('FilesCache', () => {
  const files = {a: 'https://h/a.png'};

  it('takes up the copies of its own revision and downloads nothing twice', async () => {
    const system = new MemoryFileSystem();
    const download = vi.spyOn(system, 'downloadFile');
    const first = new FilesCache('images', 1, new FilesStorage('images', system));
    const local = await first.getFiles('avatars', files);
    expect(saved).toEqual({images: '{"majorRevision":1,"minorRevision":1}'});

    // A new cache on the same files and metadata stands for the next start. The spy watches the
    // shared file system, so its single call covers both caches.
    const second = new FilesCache('images', 1, new FilesStorage('images', system));
    await second.initialize();
    await expect(second.getFiles('avatars', files)).resolves.toEqual(local);
    expect(download).toHaveBeenCalledOnce();
    // After this the cache no longer knows its copies and reports the file as missing.
    await second.uninitialize();
    await expect(second.findFiles('avatars', files)).resolves.toEqual({foundFiles: {}, missingFiles: files});
  });

  it('throws the copies of another revision away', async () => {
    const system = new MemoryFileSystem();
    // The second constructor argument is the last number of the revision in the warning: 0 gives
    // 1.0 and 1 gives 1.1.
    await new FilesCache('images', 0, new FilesStorage('images', system)).getFiles('avatars', files);
    const cache = new FilesCache('images', 1, new FilesStorage('images', system));
    await cache.initialize();
    expect(system.files.size).toBe(0);
    expect(saved.images).toBe('{"majorRevision":1,"minorRevision":1}');
    expect(Log.warn).toHaveBeenCalledWith(
      'FilesCache',
      'Found entries with mismatching revision 1.0 (current revision is 1.1) - removing them',
    );
  });

  it('rejects when the metadata cannot be saved', async () => {
    // Replaces the working mock from beforeEach. The failure has to reach the caller of getFiles
    // unchanged.
    vi.spyOn(asyncStorage, 'setVolatileItem').mockRejectedValue('full');
    const cache = new FilesCache('images', 1, new FilesStorage('images', new MemoryFileSystem()));
    await expect(cache.getFiles('avatars', files)).rejects.toBe('full');
  });
});

describe('ImagesCache', () => {
  const {imageKey, imageRequest} = generateImageRequest('https://h/a.png', 300, 200, PictureMode.FIT);

  it('keys a picture by the end of the Base64 of its request', () => {
    // Address, width, height and mode are joined without separators before encoding.
    expect(imageKey).toBe(Buffer.from('https://h/a.png300200fit').toString('base64'));
    // Each "ž" takes two bytes in UTF-8, so 300 of them alone give 800 Base64 characters, which
    // are cut to 250. Keeping the end preserves the size and mode, which stand last.
    const long = generateImageRequest(`https://h/${'ž'.repeat(300)}.png`, 1, 1, PictureMode.BOX);
    expect(long.imageKey).toHaveLength(250);
  });

  it('fetches through the image service and leaves out what that does not know', async () => {
    setBoProxy(
      fake<BOProxy>({
        bo: {getPictureUrl: ({type, url}, width) => (url ? `https://service/${type}/${width}/a.png` : '')},
      }),
    );
    const system = new MemoryFileSystem();
    const cache = new ImagesCache(new FilesStorage('images', system));
    // The empty address makes the service answer with an empty string, and that entry must be
    // dropped without disturbing the other.
    const requests = {[imageKey]: imageRequest, unknown: {...imageRequest, url: ''}};
    const images = await cache.getImages('avatars', requests);
    expect(Object.keys(images)).toEqual([imageKey]);
    // The stored address shows that both the type "avatars" and the width 300 reached the service.
    expect([...system.files.values()]).toEqual(['https://service/avatars/300/a.png']);
  });

  it('answers with nothing when the back office is not ready', async () => {
    setBoProxy(
      fake<BOProxy>({
        bo: {
          // It throws synchronously, yet getImages must resolve to an empty record.
          getPictureUrl: () => {
            throw new TypeError('not ready');
          },
        },
      }),
    );
    const cache = new ImagesCache(new FilesStorage('images', new MemoryFileSystem()));
    await expect(cache.getImages('avatars', {[imageKey]: imageRequest})).resolves.toEqual({});
  });
});
