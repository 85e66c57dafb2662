import {plainAccessors, type PlainAccessors} from './plainAccessors';
import {platformAccessors, type PlatformAccessors} from './platformAccessors';
import {zvff} from './zvff';

type Node = Record<string, unknown> | undefined;

const reader = (path: string): (() => unknown) => {
  const members = path.split('.');
  return () => members.reduce<unknown>((node, member) => (node as Node)?.[member], zvff.getConfig());
};

class Reader {}

const define = (name: string, get: () => unknown): void => {
  Object.defineProperty(Reader.prototype, name, {get, configurable: true});
};

for (const [name, path] of Object.entries(plainAccessors)) define(name, reader(path));
for (const [name, [counts, path]] of Object.entries(platformAccessors)) {
  define(name, counts ? reader(path) : () => false);
}

/** One getter for each entry of the two tables; each reads the configuration at the moment of the call. */
export const SettingsReader = Reader as new () => PlainAccessors & PlatformAccessors;
