import {useMemo} from 'react';
import {Text} from 'react-native';
import {useTranslation} from 'react-i18next';
import {Icon, IconType} from '@/components/kit/icons';
import {useTimeLeft} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {SportEventObject} from '@/mw/model/media/SportEventObject';
import {getLiveEventLabels} from '../info/eventDates';
import {joinMediaInfoSections} from '../info/joinMediaInfoSections';
import type {InfoSection} from '../info/useMediaInfoSection';

/** When and where, and how long until then. */
export function useSportInfo(media: LiveEventObject & {event: SportEventObject}): InfoSection {
  const {t} = useTranslation();
  // oxlint-disable-next-line react/purity -- it draws anew when the answer changes
  const timeLeft = useTimeLeft(media.start.getTime() - Date.now());
  return useMemo(() => {
    const {stadiumName, teamType} = media.event;
    const startsIn = timeLeft && `${t('time.startsIn')} ${timeLeft}`;
    return [
      joinMediaInfoSections(getLiveEventLabels(media).mainLabels, 1, 'after'),
      <Icon key="place" type={IconType.Stadium} size={dimensions.icon.xxxsmall} />,
      // In an element of its own it also changes where the browser has translated the page.
      <Text key="texts">{` ${joinMediaInfoSections([stadiumName, teamType, startsIn].filter(Boolean))}`}</Text>,
    ];
  }, [media, timeLeft, t]);
}
