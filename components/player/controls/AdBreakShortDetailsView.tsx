/*
 * Shows which advert of a break is playing as the title of a short details view that cannot take
 * the focus.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {ShortDetailsView} from '@/components/shortDetails/ShortDetailsView';

interface Props {
  adBreak: {currentAdIndex: number; numberOfAds: number};
}

export const AdBreakShortDetailsView = memo(function AdBreakShortDetailsView({adBreak}: Props) {
  const {t} = useTranslation();
  // The index counts from zero: 0 of 3 is shown as 1 and 3.
  const title = t('mediaPlayer.adBreak', {
    index: adBreak.currentAdIndex + 1,
    numberOfAds: adBreak.numberOfAds,
  });
  return <ShortDetailsView landscape focusable={false} title={title} />;
});
