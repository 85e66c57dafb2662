/*
 * Joins a season list and an episode list in one modal and keeps them in step. Focus on an episode
 * fills the info box and selects its season through the handlers; a press on a season selects it
 * and sends the episode list there through `sought`. A press on an episode ends in playback, in
 * the details or in a choice of sources. Playback leaves the modal open, while the other two close
 * it.
 */
import {useState} from 'react';
import {useScreenInfo} from '@/components/kit/contexts';
import {Modal} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {FocusParent} from '@/foundation/focus';
import {useIsScreenFocused} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {SectionBackButton} from '../sections/SectionBackButton';
import {backButtonTop, sectionHorizontalMargin, sectionTopMargin} from '../sections/sectionLayout';
import {InfoView} from '../views/InfoView';
import {EpisodesList, tileGrowthOnEachSide, type SoughtEpisode} from './EpisodesList';
import {SeasonsList} from './SeasonsList';

const TAG = 'SeriesModal';

/**
 * The start padding and the side column add up to 695. The info box has a fixed height, so the
 * season buttons beneath it stay put whatever the shown episode's text needs; 177 is also the
 * least height of InfoView while it loads.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    overflow: 'hidden',
    paddingStart: sectionHorizontalMargin,
    paddingEnd: sectionHorizontalMargin - tileGrowthOnEachSide,
  },
  side: {width: 695 - sectionHorizontalMargin, paddingTop: sectionTopMargin + backButtonTop},
  info: {width: '100%', height: 177, marginTop: dimensions.margins.xxLarge},
});

interface Props {
  seasons: readonly SeriesObject[];
  selectedSeason: SeriesObject | undefined;
  handlers: Pick<
    SectionsHandlers,
    'selectSeason' | 'startPlayback' | 'checkEntitlement' | 'openMediaDetails' | 'getEpisodes'
  >;
  onClose: () => void;
  /** The episode can be watched in more than one way. */
  onEpisodeSourcesOverlay: (sources: readonly MediaObject[]) => void;
}

/** The seasons of a series beside all its episodes. */
export function SeriesModal({
  seasons,
  selectedSeason = seasons[0],
  handlers,
  onClose,
  onEpisodeSourcesOverlay,
}: Props) {
  const {size} = useScreenInfo();
  // Filled by the first loaded episode only while it is empty, so data that arrives late does not
  // replace the episode in focus.
  const [shownEpisode, setShownEpisode] = useState<MediaObject | undefined>(undefined);
  // Only a season's button moves the list; a season that the focus has walked into does not.
  const [sought, setSought] = useState<SoughtEpisode | undefined>(undefined);
  const {isScreenBlurred} = useIsScreenFocused();

  const openDetails = (media: MediaObject) => {
    handlers.openMediaDetails(media);
    onClose();
  };

  // Tries playback first, and only for a title with contents. A refused entitlement falls through
  // to the events, just as a title without contents does. Since the check is awaited, the focus or
  // the selection may have changed by the time the rest runs.
  const pressEpisode = async (episode: MediaObject) => {
    const {title} = getMediaSubtypes(episode);
    if (!title) return Log.warn(TAG, 'Unable to handle episode press - episode has no title');
    const isInLibrary = title.contents.length > 0;
    if (isInLibrary && (await handlers.checkEntitlement(title))) {
      // The list is built anew after the playback.
      setSought({episodeId: episode.id});
      return handlers.startPlayback(episode);
    }
    // No event leads to the episode's own details, and a single event of a title without contents
    // to that event's details. Otherwise there is a choice: two events give those two, and a title
    // that has contents but was refused gives itself and its events, so one event already makes
    // two sources.
    const [event, ...laterEvents] = title.events;
    if (!event) return openDetails(episode);
    if (!isInLibrary && laterEvents.length === 0) return openDetails(event);
    onEpisodeSourcesOverlay(isInLibrary ? [title, ...title.events] : title.events);
    onClose();
  };

  // Matches by season number, not by id. If no season has the number, the selection stays as it
  // was, though the info box still changes.
  const followFocus = (episode: MediaObject) => {
    setShownEpisode(episode);
    const number = getMediaSubtypes(episode).episode?.seasonNumber;
    const season = seasons.find(({seasonNumber}) => seasonNumber === number);
    if (season) handlers.selectSeason(season);
  };

  const pressSeason = (season: SeriesObject) => {
    handlers.selectSeason(season);
    // A new object for each press, so that pressing the same season again is still a change of
    // state and can bring the list back after the focus has wandered off.
    setSought({seasonId: season.id});
  };

  return (
    <Modal
      visible
      // The player that covers the screen does not close it.
      onClose={() => !isScreenBlurred && onClose()}
      focusEnterStrategy="byPriority"
      contentStyle={size}
      debugName={TAG}
      testID="modal_series"
    >
      <FocusParent enterStrategy="byPriority" style={[styles.row, size]}>
        <FocusParent enterStrategy="byPriority" focusPriority={2} style={styles.side}>
          <SectionBackButton focusPriority={1} onPress={onClose} />
          <InfoView
            media={shownEpisode}
            showSynopsis={false}
            showProgressBar={false}
            showSeasonTitle={false}
            style={styles.info}
          />
          <SeasonsList {...{seasons, selectedSeason}} focusPriority={2} onPress={pressSeason} />
        </FocusParent>
        <EpisodesList
          getEpisodes={handlers.getEpisodes}
          sought={sought}
          focusPriority={3}
          onDataAvailable={first => setShownEpisode(shown => shown ?? first)}
          onFocusChange={followFocus}
          onPress={pressEpisode}
          onMoreInfo={openDetails}
        />
      </FocusParent>
    </Modal>
  );
}
