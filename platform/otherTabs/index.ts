import type {OtherTabs} from './OtherTabs';

export type {OtherTabs};

// A browser that forbids storage may refuse the channel, too.
const openChannel = (): BroadcastChannel | undefined => {
  try {
    return typeof window === 'undefined' ? undefined : new BroadcastChannel('television');
  } catch {
    return undefined;
  }
};

let opened: {channel: BroadcastChannel | undefined} | undefined;
/** One for the page: a second one would hear the first. */
const getChannel = () => (opened ??= {channel: openChannel()}).channel;

export const otherTabs: OtherTabs = {
  tell: message => getChannel()?.postMessage(message),
  listen: listener => {
    const channel = getChannel();
    const hear = ({data}: MessageEvent) => {
      if (typeof data === 'string') listener(data);
    };
    channel?.addEventListener('message', hear);
    return () => channel?.removeEventListener('message', hear);
  },
};
