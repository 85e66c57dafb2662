/*
 * Mounts the tabs of a film whose recommendations are still unknown, opens the second tab and then
 * lets the recommendations arrive, once as a filled list and once as an empty one. The hook's
 * state plays the part of the loading: the test calls its setter, which redraws the tabs. Titles
 * and selection are read from the document.
 */
import '@/testing/platforms/phonebrowser';
import {act, useState} from 'react';
import {expect, it} from 'vitest';
import {doNothing} from '@/foundation/core/functions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {MediaDetailTabsPiccolo} from './MediaDetailTabsPiccolo';
import {click, mountHook} from './testing/DetailsPage';
import {installDetailsMw} from './testing/installDetailsMw';
import {makeTitle} from './testing/madeMedia';

const film = makeTitle();
// One actor is enough for credits, so "Cast & More" exists in both cases although there are no
// trailers.
film.metadata.actors = [{firstName: 'Vera', lastName: 'Okafor', pictures: []}];

it.each([
  ['keep their places when', [makeTitle('other')], ['Related', 'Cast & More']],
  ['lose one when no', [], ['Cast & More']],
])('the tabs %s recommendations arrive, and the chosen one stays', async (_name, recommendations, titles) => {
  installDetailsMw({catalog: {providesMugShots: () => false}});
  const page = await mountHook(
    () => useState<MediaObject[] | undefined>(undefined),
    ([known]) => (
      <MediaDetailTabsPiccolo
        media={film}
        castAndMoreTitle={film}
        trailers={[]}
        recommendations={known}
        selectedSeason={undefined}
        episodes={undefined}
        contentLocation={ContentLocation.Other}
        onSeasonSelected={doNothing}
        onStartPlayback={doNothing}
        onPurchase={doNothing}
      />
    ),
  );
  const tabs = () => [...document.querySelectorAll('[role=tab]')];
  // Recommendations that are not known yet already hold the place of their tab.
  expect(tabs().map(tab => tab.textContent)).toEqual(['Related', 'Cast & More']);
  await click('tab_bar_cast_&_more');
  await act(async () => page.current()[1](recommendations));
  expect(tabs().map(tab => tab.textContent)).toEqual(titles);
  // In the second case the chosen tab moves from index 1 to index 0, so the selection has to
  // follow the tab and not its position.
  expect(tabs().find(tab => tab.ariaSelected === 'true')?.textContent).toBe('Cast & More');
});
