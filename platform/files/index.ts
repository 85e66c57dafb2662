/*
 * Serves hosts without files: the operations reject with NotSupported and both directories are
 * empty texts.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {FileSystem} from './FileSystem';

export type {DirectoryItem, FileSystem} from './FileSystem';

/**
 * A function, so no rejected promise exists before a call.
 */
const notSupported = () => Promise.reject(new Error(ErrorType.NotSupported, 'The host keeps no files'));

export const fileSystem: FileSystem = {
  documentsDirectory: '',
  bundleDirectory: '',
  exists: notSupported,
  mkdir: notSupported,
  readDir: notSupported,
  downloadFile: notSupported,
  unlink: notSupported,
};
