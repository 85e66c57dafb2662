/*
 * Turns a media object into short details for the landscape layout, with the metadata chosen by
 * its kind and the parental lock applied to the view.
 */
import {useTranslation} from 'react-i18next';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {useParentalControl} from '@/components/kit/parentalControl';
import {ShortDetailsView, type ShortDetailsViewProps} from '@/components/shortDetails/ShortDetailsView';
import {useRtl} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {getMediaMetadata} from './getMediaMetadata';

export function MediaShortDetails({
  media,
  ...view
}: {media: MediaObject} & Omit<ShortDetailsViewProps, 'title'>) {
  const {t} = useTranslation();
  const {isMediaBlocked} = useParentalControl();
  const {isLocked} = useLock();
  const metadata = getMediaMetadata(t, isMediaBlocked, useRtl(), media, true);
  // The caller's props are spread last and so win over the metadata and the defaults, such as the
  // two title lines.
  return (
    <ShortDetailsView landscape titleNumberOfLines={2} isBlocked={isLocked(media)} {...metadata} {...view} />
  );
}
