import {createVoidPromise} from '@/foundation/core/async';
import {getLocks} from '@/platform/otherTabs/getLocks';

const prefix = 'viewing ';

/** Shows the application's other tabs that a viewing goes on, until the answer is called or the page is gone. */
export const holdViewing = (eventId: string): (() => void) => {
  const {promise, resolve} = createVoidPromise();
  void getLocks()?.request(prefix + eventId, () => promise);
  return resolve;
};

/** The viewings that go on in any tab. */
export const findOpenViewings = async (): Promise<ReadonlySet<string>> => {
  const {held = []} = (await getLocks()?.query()) ?? {};
  return new Set(held.map(({name = ''}) => name.slice(prefix.length)));
};
