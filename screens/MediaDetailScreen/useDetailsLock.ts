import {useRef, useState} from 'react';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {isSameMedia} from '@/components/mediadetails/actions/isSameMedia';
import {useFunction, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Asks for the PIN of what the screen opens on; whoever will not give it leaves. */
export function useDetailsLock(
  media: MediaObject | undefined,
  focusedMedia: MediaObject | undefined,
  leave: () => void,
) {
  const {isLocked, unlock} = useLock();
  const {isScreenBlurred} = useIsScreenFocused();
  // A PIN given here holds for as long as the screen lives, however long its film lasts.
  const [wasUnlocked, setUnlocked] = useState(false);
  const parentalControlEnabled = !wasUnlocked && isLocked(media);

  const unlockMedia = useFunction(async () => {
    if (isLocked(focusedMedia) && (await unlock(focusedMedia, leave))) setUnlocked(true);
  });
  useLazyEffect(() => {
    if (!isScreenBlurred) void unlockMedia();
  }, [media?.id]);
  // The rules of the profile may change behind the screen's back, and the question goes when another page comes.
  const wasLocked = useRef<boolean | undefined>(undefined);
  useLazyEffect(() => {
    if (!media) return;
    if (!isScreenBlurred && parentalControlEnabled && wasLocked.current === false) void unlockMedia();
    wasLocked.current = parentalControlEnabled && !isScreenBlurred;
  }, [media, parentalControlEnabled, isScreenBlurred]);

  const isEpisodeLocked = (item: MediaObject | undefined) =>
    isSameMedia(item, media) ? parentalControlEnabled : isLocked(item);

  return {parentalControlEnabled, isEpisodeLocked, unlockMedia, unlock};
}
