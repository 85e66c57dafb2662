import {Error, ErrorType} from '@/foundation/core/errors';
import {isJsonObject} from '@/foundation/utils/json';
import type {ConfigurationLayer} from './ConfigurationTree';

/** Sections that a server may not set. */
const hiddenSections = ['DemoFeatures'];

const isLayer = (value: unknown): value is ConfigurationLayer => isJsonObject(value);

/** Of JSON text. The engine's own message would quote it, passwords and all. */
export const parseLayer = (text: string): ConfigurationLayer => {
  let layer: unknown;
  try {
    layer = JSON.parse(text);
  } catch {}
  if (!isLayer(layer))
    throw new Error(ErrorType.ImproperConfiguration, 'The configuration is not a JSON object.');
  return layer;
};

/** Turns the UX manager's answer into a configuration layer. */
export const ZvfdMapper = {
  zvfdSectionsFromJson(answer: {configuration?: string | null}): ConfigurationLayer {
    if (!answer.configuration) return {};
    return ZvfdMapper.removeHidden(ZvfdMapper.removeEmpty(parseLayer(answer.configuration)));
  },

  /** Depth first, so that what is left without members goes as well. */
  removeEmpty<T extends object>(value: T): T {
    for (const [key, member] of Object.entries(value)) {
      if (typeof member === 'object' && member !== null) ZvfdMapper.removeEmpty(member);
      if (ZvfdMapper.isEmpty(member)) Reflect.deleteProperty(value, key);
    }
    // Closes the gaps.
    if (Array.isArray(value)) value.splice(0, value.length, ...value.filter(() => true));
    return value;
  },

  removeHidden(layer: ConfigurationLayer): ConfigurationLayer {
    for (const section of hiddenSections) delete layer[section];
    return layer;
  },

  /** `false` and 0 are values. */
  isEmpty: (value: unknown): boolean =>
    value === null ||
    value === undefined ||
    value === '' ||
    (typeof value === 'object' && Object.keys(value).length === 0),
};
