import {doNothing} from '@/foundation/core/functions';
import {tabStore} from '@/platform/keyValueStore/tabStore';

const key = 'awaitedActivation';
const forget = () => void tabStore?.removeItem(key).catch(doNothing);

/** Whose letter is being waited for. Phones load the page anew while he reads it. */
export const awaitedActivation = {
  read: async (): Promise<string | undefined> => (await tabStore?.getItem(key)) ?? undefined,
  /** Answers how to forget him. */
  keep: (username: string): (() => void) => {
    tabStore?.setItem(key, username).catch(doNothing);
    return forget;
  },
  forget,
};
