/*
 * Checks that both details pages offer to continue a film from a bookmark fetched when playback
 * starts, not from the one the page was given. Each page's hook is reduced to the same pair,
 * startPlayback and draw, so one test body serves both.
 */
import {expect, it} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {find, mountHook} from '@/components/mediadetails/testing/DetailsPage';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {useDetailsPlayback} from '@/components/mediadetails/useDetailsPlayback';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {fake} from '@/testing/fake';
import type {SectionsData, SectionsDataHandlers} from './newMediaDetails/data/useSectionsData';
import {useSectionsHandlers} from './newMediaDetails/data/useSectionsHandlers';

const contentLocation = ContentLocation.Other;
const film = makeTitle('film', {bookmark: 1804, readBookmark: 1804});

const useClassicPage = () => {
  const {startPlayback, renderPlayerLauncherComponent} = useDetailsPlayback({
    contentLocation,
    download: undefined,
  });
  return {startPlayback, draw: renderPlayerLauncherComponent};
};
/**
 * The film goes in with the page's data here, while the classic hook first meets it in
 * startPlayback.
 */
const useNewPage = () => {
  const {handlers, renderHandlersComponents} = useSectionsHandlers(
    fake<SectionsData>({contentLocation, download: undefined, media: film, contentNotAvailable: false}),
    fake<SectionsDataHandlers>({renderRecordingPopups: () => <></>, updateMedia: async () => {}}),
  );
  return {startPlayback: handlers.startPlayback, draw: renderHandlersComponents};
};

it.each([
  ['classic', useClassicPage],
  ['new', useNewPage],
])('the %s page of a film begins where he has come meanwhile on another device', async (_, usePage) => {
  // The player reports no current media and no running stop request, so no playback of its own
  // supplies a position.
  const main = Object.assign(new EventEmitter(), {
    getCurrentMedia: () => undefined,
    getBookmarkedPlayerRunningStopRequest: () => undefined,
  });
  // Writes into the object it is given. 3004 seconds are 50 minutes and 4 seconds, hence 50:04 in
  // the popup; the 1804 from above would read 30:04.
  const updateMedia = async (media: MediaObject) => void (media.bookmark = 3004);
  installDetailsMw({players: {main}, catalog: {updateMedia}});
  const {current} = await mountHook(usePage, page => page.draw());
  current().startPlayback(film);
  await waitFor(() => expect(find('modal_continue_watching')?.textContent).toContain('50:04'));
});
