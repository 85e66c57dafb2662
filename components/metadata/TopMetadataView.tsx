/*
 * Shows up to two labels: an upper-case "now" text for an event that is on, and the series name
 * for an episode. An absent label becomes an empty string, which the filter removes so that
 * MetadataView draws no dot for it.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {TextType} from '@/components/kit/text';
import {isEvent} from '@/foundation/domain/guards';
import {getMediaSubtypes} from '@/foundation/media/subtypes';
import {useLocalized} from '@/i18n/useLocalized';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {MetadataView, type MetadataViewProps} from './MetadataView';

interface Props extends Pick<MetadataViewProps, 'style' | 'textStyle'> {
  media: MediaObject | null | undefined;
}

/** The line above a title: whether it is on now, and its series. */
export const TopMetadataView = memo(function TopMetadataView({media, ...look}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const now = isEvent(media) && media.isNow ? toUpperCase(t('mediaDetails.now')) : '';
  const items = [now, getMediaSubtypes(media).episode?.seriesName ?? ''].filter(Boolean);
  // The caller's look is spread first, so the items, text type and test ID set here win over it.
  return <MetadataView {...look} items={items} textType={TextType.Subhead} testID="season_info" />;
});
TopMetadataView.displayName = 'TopMetadataView';
