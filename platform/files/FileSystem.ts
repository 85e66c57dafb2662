export interface DirectoryItem {
  name: string;
  path: string;
  isDirectory: boolean;
}

/** The application's own files on the device. */
export interface FileSystem {
  documentsDirectory: string;
  /** What is packaged with the application; only Apple devices name it. */
  bundleDirectory: string;
  exists(path: string): Promise<boolean>;
  /** Makes the folders above it as well. */
  mkdir(path: string): Promise<void>;
  readDir(path: string): Promise<DirectoryItem[]>;
  /** Replaces a file that is there; rejects when the server does not answer with the file. */
  downloadFile(url: string, path: string): Promise<void>;
  /** Removes a folder with all that is in it. */
  unlink(path: string): Promise<void>;
}
