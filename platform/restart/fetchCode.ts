import {isPageThere} from './isPageThere';

/** Milliseconds from a restart that was in vain to the next; each further one waits four times as long. */
const firstPause = 5000;

const losses: string[] = [];

/** Tells of each file of code that has not come. */
export const noteLostCode = ({payload}: {payload: unknown}): void => void losses.push(String(payload));

let isPageNeeded = async (): Promise<boolean> => false;

/** What no restart may interrupt, whoever asks for one. */
export const keepPageWhile = (isNeeded: () => Promise<boolean>): void => void (isPageNeeded = isNeeded);

/** Whether the viewer watches or writes, and has pressed nothing that would explain a restart. */
const isViewerBusy = (): boolean => {
  if (navigator.userActivation?.isActive) return false;
  const {activeElement} = document;
  const isWriting = activeElement instanceof HTMLInputElement && activeElement.value !== '';
  return isWriting || [...document.querySelectorAll('video')].some(({paused}) => !paused);
};

/**
 * Fetches lost files past what the browser keeps: some servers call also a missing one good for ever. While the server is in
 * trouble a restart would only lose the page. Of a replaced version it says that it is not there.
 */
const renew = async (loss: string): Promise<boolean> => {
  // Browsers name the file that was wanted, though it may lack another one: the page has links to all of them.
  const links = [...document.querySelectorAll<HTMLLinkElement>('link[as=script]')].map(({href}) => href);
  const read = async (address: string) => {
    // What has come stays: an earlier version may return.
    let answer = await fetch(address, {cache: 'force-cache'});
    if (!answer.ok) answer = await fetch(address, {cache: 'reload'});
    await answer.text();
    return answer.status < 500;
  };
  try {
    return (await Promise.all([...(/https?:\S+/.exec(loss) ?? []), ...links].map(read))).every(Boolean);
  } catch {
    return false;
  }
};

/** Where a restart does not help, restarts become rare. */
const isRestartDue = (loss: string): boolean => {
  const key = `restarted for ${loss}`;
  try {
    const [count = 0, last = 0] = (sessionStorage.getItem(key) ?? '').split(' ').map(Number);
    if (count > 0 && Date.now() - last < firstPause * 4 ** count) return false;
    sessionStorage.setItem(key, `${count + 1} ${Date.now()}`);
    return true;
  } catch {
    // Nothing can be remembered: the page's own age must do.
    return performance.now() > 6 * firstPause;
  }
};

/**
 * Fetches code that the viewer waits for. Most browsers never ask again for a file that has once failed, and those of a
 * replaced version are gone: then the page is loaded anew.
 */
export async function fetchCode<Code>(load: () => Promise<Code>): Promise<Code> {
  const known = losses.length;
  try {
    return await load();
  } catch (error) {
    const loss = losses[known];
    if (!loss || !(await isPageThere()) || !(await renew(loss))) throw error;
  }
  const before = losses.length;
  try {
    return await load();
  } catch (error) {
    const loss = losses[before];
    if (!loss || isViewerBusy() || (await isPageNeeded()) || !isRestartDue(loss)) throw error;
    globalThis.location.reload();
    // Nobody needs to hear of a failure now.
    return new Promise(() => {});
  }
}
