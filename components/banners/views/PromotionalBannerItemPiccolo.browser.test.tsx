/*
 * Renders a hero page inside a parental lock, once locked and once open, and expects a picture
 * address to be asked for and the details to appear just when the lock is open.
 */
import '@/testing/platforms/phonebrowser';
import {expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {createMedia} from '@/components/catalogue/mediaSamples';
import {samples} from '@/components/catalogue/samples';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {show} from '@/components/login/testing/dialogs';
import {mw} from '@/mw/mw';
import {PromotionalBannerMode} from '../PromotionalBannerMode';
import {ParentalLock} from '../testing/ParentalLock';
import {PromotionalBannerItemPiccolo} from './PromotionalBannerItemPiccolo';

const size = {width: 390, height: 400};

it.each([true, false])(
  'shows picture and description only of what is not locked: locked %s',
  async isLocked => {
    installCatalogue();
    // The spy is set before rendering because the address is asked for while the page renders; set
    // later, it would miss those calls and the open case would fail.
    const getPictureUrl = vi.spyOn(mw.catalog, 'getPictureUrl');
    await show(
      <ParentalLock isLocked={isLocked}>
        <PromotionalBannerItemPiccolo
          media={createMedia(samples.ltr).film}
          mode={PromotionalBannerMode.Hero}
          handlers={{onMoreInfo: vi.fn(), onStartPlayback: vi.fn(), onRestartPlayback: vi.fn()}}
          contentLocation="Films"
          gradientColor="black"
          numberOfPages={1}
          itemSize={size}
          imageSize={size}
          detailsInsets={defaultSwimlaneInsets}
          previewPlaybackSupported={false}
        />
      </ParentalLock>,
    );
    // Both checks compare with the same flag, so a page that drew nothing would pass the locked
    // run but fail the open one.
    expect(getPictureUrl.mock.calls.length > 0).toBe(!isLocked);
    expect(document.querySelector('[data-testid=promotional_banner_metadata]') !== null).toBe(!isLocked);
  },
);
