/*
 * Checks that the tile asks the catalogue for a picture address when its item is unlocked, and
 * does not when it is locked.
 */
import '@/testing/platforms/stbbrowser';
import {expect, it, vi} from 'vitest';
import {ParentalLock} from '@/components/banners/testing/ParentalLock';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {show} from '@/components/login/testing/dialogs';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {HighlightedBannerTile} from './HighlightedBannerTile';

it.each([true, false])('asks for no picture of a locked item: locked %s', async isLocked => {
  installCatalogue();
  // Set before rendering, since the tile asks for the address while it renders.
  const getPictureUrl = vi.spyOn(mw.catalog, 'getPictureUrl');
  await show(
    <ParentalLock isLocked={isLocked}>
      <HighlightedBannerTile data={new TitleObject('night', 'A Dark Night')} highlighted />
    </ParentalLock>,
  );
  expect(getPictureUrl.mock.calls.length > 0).toBe(!isLocked);
});
