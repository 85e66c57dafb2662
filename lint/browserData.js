/*
 * Answers from the browser compatibility data whether a feature came to Chromium after a given
 * version.
 */
import data from '@mdn/browser-compat-data/forLegacyNode';
import {oldest} from '../bundling/browsers.mjs';

export {data};

/**
 * Support is one statement or a list of them: `flat` makes a list of both, and an unknown entry
 * gives an empty one.
 */
const getWays = ({__compat: feature} = {}) => [feature?.support.chrome ?? []].flat();

/** Whether Chromium has learnt this after the version, or never. */
export const isNewer = (entry, version = oldest.oldTelevision) =>
  Boolean(entry?.__compat) &&
  !getWays(entry)
    .filter(way => !way.flags && !way.prefix && !way.alternative_name && !way.partial_implementation)
    .some(({version_added: added}) => parseFloat(String(added).replace('≤', '')) <= version);

export const hadPrefix = entry => getWays(entry).some(way => way.prefix);
