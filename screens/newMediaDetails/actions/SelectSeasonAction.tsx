/*
 * Offers a button that opens the series modal and, from there, the overlay with the sources of an
 * episode. Two states drive this: isOpen for the modal, and the list of sources, which the modal
 * sets and the overlay clears. While the modal is open the sections are set invisible, and closing
 * or unmounting brings them back.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {isEvent} from '@/foundation/domain';
import {useUnmountEffect} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SectionsData} from '../data/useSectionsData';
import {SeriesModal} from '../series/SeriesModal';
import {EpisodeSourcesOverlay} from './EpisodeSourcesOverlay';
import {GenericAction, type ActionProps} from './GenericAction';

type Props = ActionProps & Pick<SectionsData, 'seasons' | 'selectedSeason'>;

/** Leads to all episodes of the series, and from one of them to the ways of watching it. */
export function SelectSeasonAction({seasons, selectedSeason, handlers, ...place}: Props) {
  const {t} = useTranslation();
  const [isOpen, setOpen] = useState(false);
  // Undefined means no overlay; an empty array would still open one.
  const [episodeSources, setEpisodeSources] = useState<readonly MediaObject[] | undefined>(undefined);

  // Opening selects the first season and closing clears the selection. Both go together with the
  // visibility of the sections, so use this and not setOpen alone.
  const showModal = (visible: boolean) => {
    handlers.selectSeason(visible ? seasons[0] : undefined);
    handlers.setSectionsVisible(!visible);
    setOpen(visible);
  };
  // The action may go while its modal is open.
  useUnmountEffect(() => handlers.setSectionsVisible(true));

  // A broadcast on now without hasTstv is played after the entitlement check, and nothing starts
  // if that says no. A title, or a broadcast that is not on now or has hasTstv, opens its details.
  const chooseSource = async (source: MediaObject) => {
    if (!isEvent(source) || !source.isNow || source.hasTstv) handlers.openMediaDetails(source);
    else if (await handlers.checkEntitlement(source.title)) handlers.startPlayback(source);
  };

  return (
    <>
      <GenericAction
        {...place}
        label={t('newMediaDetails.seasons')}
        disabled={seasons.length === 0}
        onPress={() => showModal(true)}
      />
      {isOpen && (
        <SeriesModal
          {...{seasons, selectedSeason, handlers}}
          onClose={() => showModal(false)}
          onEpisodeSourcesOverlay={setEpisodeSources}
        />
      )}
      {episodeSources && (
        <EpisodeSourcesOverlay
          episodeSources={episodeSources}
          onPress={chooseSource}
          onClose={() => setEpisodeSources(undefined)}
        />
      )}
    </>
  );
}
