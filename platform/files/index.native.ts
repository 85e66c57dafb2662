/*
 * Adapts the library's file functions to `FileSystem`: some pass straight through, while listings
 * and downloads are reshaped.
 */
import {
  DocumentDirectoryPath,
  downloadFile,
  exists,
  MainBundlePath,
  mkdir,
  readDir,
  unlink,
} from '@dr.pogodin/react-native-fs';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {FileSystem} from './FileSystem';

export type {DirectoryItem, FileSystem} from './FileSystem';

export const fileSystem: FileSystem = {
  documentsDirectory: DocumentDirectoryPath,
  bundleDirectory: MainBundlePath ?? '',
  exists,
  mkdir,
  unlink,
  // The library gives `isDirectory` as a method; calling it here turns the items into plain data.
  readDir: async folder =>
    (await readDir(folder)).map(({name, path, isDirectory}) => ({name, path, isDirectory: isDirectory()})),
  async downloadFile(fromUrl, toFile) {
    const {statusCode} = await downloadFile({fromUrl, toFile}).promise;
    // An error status does not reject by itself, so it is checked here: 200 passes, 404 rejects.
    if (statusCode >= 300)
      throw new Error(ErrorType.NetworkRequestFailed, `The server answered ${statusCode}`);
  },
};
