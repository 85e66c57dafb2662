/*
 * Turns a media object into its metadata and one joined text of the chosen items, worked out again
 * when the media or the translator changes.
 */
import {useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {addDirectionalUnicode} from '@/components/kit/fonts';
import {DOT_SEPARATOR} from '@/foundation/core/text';
import {getMediaSubtypes, getMetadataFromMedia} from '@/foundation/media';
import {getMetadataItems} from '@/foundation/media/texts';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/** The line under the title of a banner. */
export const usePromotionalBannerMetadata = (media: MediaObject | undefined) => {
  const {t} = useTranslation();
  return useMemo(() => {
    const metadata = media && getMetadataFromMedia(media);
    // Without media or metadata the items are an empty string, so both ways out return the same
    // two fields.
    if (!metadata) return {metadata, metadataItems: ''};
    // The setting counts for episodes alone; with it on, an episode shows just its duration.
    const isHidden = Boolean(getMediaSubtypes(media).episode) && mw.configuration.hideEpisodeMetadata;
    const kinds = isHidden ? ['duration'] : ['productionYear', 'genres', 'duration'];
    return {
      metadata,
      metadataItems: getMetadataItems(kinds, t, metadata, media)
        .map(addDirectionalUnicode)
        .join(` ${DOT_SEPARATOR} `),
    };
  }, [media, t]);
};
