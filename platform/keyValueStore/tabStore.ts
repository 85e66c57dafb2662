import {browserKeyValueStore} from './browserKeyValueStore';

// A browser that forbids storage throws already at the mention of it.
const findArea = (): Storage | undefined => {
  try {
    return typeof sessionStorage === 'undefined' ? undefined : sessionStorage;
  } catch {
    return undefined;
  }
};

const area = findArea();

/** What one tab of a browser remembers across reloads; absent where there are no tabs. */
export const tabStore = area && browserKeyValueStore('tab:', area);
