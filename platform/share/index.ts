import {hostModule} from '@/platform/hostModule';

type SharedContent = {title?: string; message?: string; url?: string; urls?: string[]};

export interface ShareSheet {
  /** Resolves when the sheet has closed, also when the user shared nothing. */
  open(content: SharedContent): Promise<void>;
}

const browserSheet: ShareSheet = {
  async open({title, message, url, urls = []}) {
    const text = [message, ...urls].filter(Boolean).join('\n');
    try {
      // oxlint-disable-next-line house/old-televisions-have-it -- only where it is there
      await navigator.share({...(title && {title}), ...(text && {text}), ...(url && {url})});
    } catch (error) {
      if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
    }
  },
};

const findBrowserSheet = (): ShareSheet | undefined =>
  typeof navigator !== 'undefined' && typeof navigator.share === 'function' ? browserSheet : undefined;

/** Absent on a platform without a share sheet. */
export const shareSheet: ShareSheet | undefined = hostModule<ShareSheet>('ShareSheet') ?? findBrowserSheet();
