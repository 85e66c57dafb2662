/*
 * Holds the two playback buttons that need hooks: one counts down to an event, the other starts an
 * episode of a series. The first calls its playback handler directly, while the second reads the
 * episode again from the catalog and may end at the details screen or in a message instead. That
 * message is kept as a translation key in local state, and closing the overlay clears it.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useEventCountdownText} from '@/components/mediadetails/useEventCountdown';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {getEpisodeAndSeasonNumber} from '@/foundation/media';
import {PostProcessors} from '@/i18n';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {GenericAction, type ActionProps} from './GenericAction';
import {MessageOverlay} from './MessageOverlay';

const TAG = 'PlaybackActions';
const playIcon = {type: IconType.PlaySolid};

/**
 * Digits become zeros in the cache key, so "12:34" and "12:35" would share "00:00". The button can
 * be pressed once countdown is no longer above zero.
 */
export function CountdownAction({event, handlers, ...place}: ActionProps & {event: EventObject}) {
  const {countdown, countdownText} = useEventCountdownText(event);
  return (
    <GenericAction
      {...place}
      label={countdownText}
      // Else every second would take a place in the cache.
      cacheKey={countdownText.replace(/\d/g, '0')}
      disabled={countdown > 0}
      onPress={() => handlers.startLivePlayback(event)}
    />
  );
}

export function StartSeriesPlaybackAction({
  recommendedEpisode,
  handlers,
  ...place
}: ActionProps & {recommendedEpisode: TitleObject}) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [complaint, setComplaint] = useState<string | undefined>(undefined);

  const start = async () => {
    // Without an entitlement the episode is not read at all: the details screen takes over.
    if (!recommendedEpisode.isEntitled) {
      Log.info(TAG, `${recommendedEpisode} is not entitled to be watched - redirecting to details screen`);
      return handlers.openMediaDetails(recommendedEpisode);
    }
    try {
      // Read by id at press time, so that isPlayAllowed is asked of the catalog's answer and not
      // of the recommendation held here.
      const episode = await safeAwait(mw.catalog.getEpisodeById(recommendedEpisode.id));
      if (episode.isPlayAllowed()) return handlers.startPlayback(episode);
      Log.info(TAG, `${episode} is not playable - ignoring request to start its playback`);
      setComplaint('newMediaDetails.episodeNotAvailable');
    } catch (error) {
      Log.error(TAG, `Failed to read ${recommendedEpisode} - got error`, error);
      setComplaint('common.unexpectedError');
    }
  };

  // The general text is used when the helper gives nothing to show.
  const label = getEpisodeAndSeasonNumber(recommendedEpisode, {separator: ': '}) || t('common.watch');
  return (
    <>
      <GenericAction {...place} label={label} cacheKey={label} icon={playIcon} onPress={start} />
      {complaint && (
        <MessageOverlay
          title={t('newMediaDetails.selectChannel', {postProcess: PostProcessors.ToUpperCase})}
          message={t(complaint)}
          onClose={() => setComplaint(undefined)}
        />
      )}
    </>
  );
}
