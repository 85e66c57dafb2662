import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('removes all films of the watch list but the one that is unticked', async () => {
  const visit = await application.open({device: 'desktop'});
  await visit.signInAsAnna();
  await visit.openMenuItem('Watchlist');
  const screen = visit.shown('screen_watchlist');
  const tiles = screen.getByTestId(/^tile_/);
  await screen.getByTestId('list_item_films').click();
  await expect.poll(() => tiles.count()).toBeGreaterThan(1);
  const kept = await tiles.first().getAttribute('data-testid');

  await screen.getByText(/^delete$/i).click();
  await screen.getByText(/^select all$/i).click();
  await tiles.first().click();
  await screen.getByText(/^delete$/i).click();
  await visit
    .at('modal_delete_watchlist')
    .getByText(/^delete$/i)
    .click();
  await expect.poll(() => tiles.count()).toBe(1);
  expect(await tiles.getAttribute('data-testid')).toBe(kept);
});

it('opens a title of "continue watching" on a phone', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.goTo('/home/continueWatching');
  await visit.shown('screen_catalogue').getByTestId('poster').first().tap();
  await expect.poll(visit.route).toBe('home/mediaDetail');
});
