/*
 * Fills the general overlay for missing content with the texts for media details; it is visible
 * for as long as it is mounted, so closing is left to the caller's `onClose`.
 */
import {useTranslation} from 'react-i18next';
import {ContentNotAvailableOverlay} from '@/components/fullScreenOverlay/ContentNotAvailableOverlay';
import {PostProcessors} from '@/i18n';

/** Covers a details screen whose item could not be loaded. */
export function DetailsNotAvailable({onClose}: {onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <ContentNotAvailableOverlay
      visible
      text={t('mediaDetails.contentNotAvailableMessage')}
      closeLabel={t('common.back', {postProcess: PostProcessors.ToUpperCase})}
      onClose={onClose}
    />
  );
}
