/*
 * Builds the metadata line for a tile, as plain text or as a list of pieces when a flag has to
 * stand inside it. Live sport events and other live events have their own lines, and the remaining
 * media go through getInfoSections. The result is kept until the media, an option or the
 * translation function changes.
 */
import {useMemo, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import type {TextType} from '@/components/kit/text';
import {isLiveEvent, isLiveSportEvent} from '@/foundation/domain';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {MediaTileType} from '../MediaTileType';
import {EmojiFlagText} from './EmojiFlagText';
import {getLiveEventLabels} from './eventDates';
import {joinMediaInfoSections} from './joinMediaInfoSections';
import {getInfoSections} from './mediaInfo';

/** Empty when a tile has nothing to tell; texts and small elements stand side by side in one text. */
export type InfoSection = string | readonly ReactNode[];

function getLiveEventInfo(event: LiveEventObject, textType: TextType | undefined): InfoSection {
  const {mainLabels, country, language} = getLiveEventLabels(event);
  const languages = language ? [language] : [];
  if (!country) return joinMediaInfoSections([...mainLabels, ...languages]);
  // For 20:00, 10/07/2026, PT and en the pieces are "20:00 • 10/07/2026 • ", the flag and " • en".
  // Without a language the last piece is an empty string, so no dot trails the flag.
  return [
    joinMediaInfoSections(mainLabels, 1, 'after'),
    <EmojiFlagText key="country" countryCode={country} textType={textType} />,
    joinMediaInfoSections(languages, 1, 'before'),
  ];
}

interface Options {
  media: MediaObject;
  /** Of the flag in the line. */
  textType?: TextType | undefined;
  tileType?: MediaTileType | undefined;
  showEventStart?: boolean | undefined;
  showLiveEventStart?: boolean | undefined;
}

/** The line of metadata under a tile's title. */
export function useMediaInfoSection(options: Options): InfoSection {
  const {media, textType, tileType, showEventStart, showLiveEventStart = false} = options;
  const {t} = useTranslation();
  return useMemo(() => {
    // Sport is tested first and ignores showLiveEventStart. Below the next test, a sport event
    // that also counts as a live event would lose its line wherever that option is off.
    if (isLiveSportEvent(media)) {
      const {stadiumName, teamType} = media.event;
      const {mainLabels} = getLiveEventLabels(media);
      // Filtering before the join keeps a missing stadium or team type from leaving a stray dot.
      return [joinMediaInfoSections([...mainLabels, stadiumName, teamType].filter(Boolean))];
    }
    if (isLiveEvent(media)) return showLiveEventStart ? getLiveEventInfo(media, textType) : '';
    return joinMediaInfoSections(getInfoSections(media, {t, tileType, showEventStart}));
  }, [media, textType, tileType, showEventStart, showLiveEventStart, t]);
}
