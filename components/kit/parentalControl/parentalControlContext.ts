import {createContext} from 'react';
import {doNothing, returnTrue} from '@/foundation/core/functions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';

export type LockableMedia = MediaObject | DownloadObject;

export interface UnlockedMedia {
  media: LockableMedia;
  /** From then on it is locked again. */
  rearmDate: Date;
}

export interface ParentalControl {
  /** Whether a PIN is needed now. Another function whenever the answers may have changed. */
  isMediaBlocked: (media: LockableMedia) => boolean;
  /** Whether the media is of a kind that is ever locked. */
  shouldBeCheckedForPC: (media: LockableMedia) => boolean;
  /** Asks for a PIN where one is needed; rejects when the user gives up. */
  unlockMedia: (media?: LockableMedia | null) => Promise<boolean>;
  resetUnlockedMedia: () => void;
  unlockedMedia: readonly UnlockedMedia[];
}

/** Where nobody can unlock anything, everything is locked. */
export const ParentalControlContext = createContext<ParentalControl>({
  isMediaBlocked: returnTrue,
  shouldBeCheckedForPC: returnTrue,
  unlockMedia: () => Promise.resolve(false),
  resetUnlockedMedia: doNothing,
  unlockedMedia: [],
});
