/*
 * Hands the share sheet a translated message with the item's name and the item's own link, and
 * returns the promise of `shareLink`, so a failure is the caller's to handle.
 */
import {useTranslation} from 'react-i18next';
import {useShareLink} from '@/components/kit/pickers';
import {getMediaUrl} from '@/foundation/core/urls';
import {useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Rejects where the host has no share sheet. */
export function useShareMedia(): (media: MediaObject) => Promise<void> {
  const {t} = useTranslation();
  const {shareLink} = useShareLink();
  return useFunction((media: MediaObject) =>
    shareLink({message: t('mediaDetails.shareMessage', {assetTitle: media.name}), url: getMediaUrl(media)}),
  );
}
