/*
 * Drives the row of buttons with the keys of a remote control and checks where the focus is after
 * the actions have changed. Each case draws a first list, presses its keys, draws a second list
 * with a new button in front and matches the id of the focused one.
 */
import '@/testing/platforms/stbbrowser';
import {expect, it} from 'vitest';
import {FocusLayerManager} from '@/components/kit/focus';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {doNothing} from '@/foundation/core/functions';
import {fake} from '@/testing/fake';
import {Action} from '../actions/Action';
import {installDetailsMw} from '../testing/installDetailsMw';
import {makeTitle} from '../testing/madeMedia';
import type {ButtonHandlers} from './describeButton';
import {MediaDetailButtons} from './MediaDetailButtons';

/**
 * These two suffice, as only the watchlist and rent buttons are pressed.
 */
const handlers = fake<ButtonHandlers>({onAddToWatchListPress: doNothing, onRentPress: doNothing});
const {ADD_TO_WATCHLIST, BUY, RENT, WATCH} = Action;

// In the third case ArrowRight goes to Rent and Enter marks it as used. Rent is missing from the
// second list, so Watch may claim the focus.
it.each([
  [
    'takes the focus while the viewer has done nothing',
    [ADD_TO_WATCHLIST],
    [],
    [BUY, ADD_TO_WATCHLIST],
    /buy/i,
  ],
  ['leaves it where he has pressed', [ADD_TO_WATCHLIST], ['Enter'], [BUY, ADD_TO_WATCHLIST], /watchlist/i],
  ['takes it when what he has pressed is gone', [BUY, RENT], ['ArrowRight', 'Enter'], [WATCH, BUY], /watch/i],
])('a main button that comes late %s', async (_name, before, keys, after, focused) => {
  installDetailsMw();
  const film = makeTitle('film');
  const row = (actions: Action[]) => (
    <FocusLayerManager>
      <MediaDetailButtons {...handlers} hasTVPreferredFocus media={film} actions={actions} />
    </FocusLayerManager>
  );
  const view = await mount(row(before));
  // The focus may come after the mount, and a key pressed before that would reach no button.
  await waitFor(() => expect(getFocusedID()).toBeDefined());
  for (const key of keys) press(key);
  // Renders into the same view, so the component still remembers what was pressed.
  await view.render(row(after));
  expect(getFocusedID()).toMatch(focused);
  await view.unmount();
});
