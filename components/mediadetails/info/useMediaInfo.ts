/*
 * Gathers the texts, ids and icons that describe one media item, so that different layouts can
 * show the same facts. The props interface serves the layouts as a whole; the hook itself reads
 * just the media and whether it is blocked.
 */
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {useEpgIcons} from '@/components/epg/shared/useEpgIcons';
import type {RecordingLimitations} from '@/components/recording/useRecording';
import {isEvent, type RecordingErrorCode} from '@/foundation/domain';
import {
  getLongestSynopsis,
  getMediaDisplayName,
  getMetadataFromMedia,
  getSportTeamsInfo,
} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {formatRentalDuration} from './infoTexts';

export interface MediaInfoViewProps {
  media: MediaObject;
  /** By parental control. */
  isBlocked: boolean;
  /** From 0 to 1. */
  playbackProgress?: number | undefined;
  failedRecordingErrorCode?: RecordingErrorCode | undefined;
  recordingLimitations?: RecordingLimitations | undefined;
  /** Big screens: the synopsis takes the first focus. */
  hasTVPreferredFocus?: boolean | undefined;
  channelIconStyle?: StyleProp<ViewStyle>;
  /** Phones and tablets: a play button over the picture. */
  shouldDisplayWatchButton?: boolean | undefined;
  onStartPlayback?: ((media: MediaObject) => void) | undefined;
}

/** What both layouts of the information block tell. */
export function useMediaInfo({media, isBlocked}: MediaInfoViewProps) {
  const {t} = useTranslation();
  // Stays undefined for anything but an event, and then there is no channel id either; the icon
  // hook is still called, as hooks must be.
  const event = isEvent(media) ? media : undefined;
  const title = getMediaDisplayName(media);
  const sportTeams = getSportTeamsInfo(media);
  const metadata = getMetadataFromMedia(media);
  // Team names that merely repeat the title are dropped, and empty ones become undefined. The
  // channel id is left out when the one-channel interface is on. A blocked item gets the lock text
  // in place of its synopsis, while its title and metadata are returned unchanged.
  return {
    title,
    metadata,
    sportTeams: sportTeams !== title && sportTeams ? sportTeams : undefined,
    channelId: (!mw.configuration.oneChannelUIEnabled && event?.channelId) || undefined,
    synopsis: isBlocked ? t('unlock.detailPageLock') : getLongestSynopsis(metadata),
    rental: formatRentalDuration(media, t),
    icons: useEpgIcons({event}),
  };
}
