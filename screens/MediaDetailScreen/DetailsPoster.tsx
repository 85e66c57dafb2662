import {useScreenInfo} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {BackgroundPoster} from '@/components/mediadetails/BackgroundPoster';
import {pictureFilters, PictureMode, PictureType} from '@/foundation/domain';
import {isMobile, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const {detailPage} = dimensions.pictures;

// The line that rounding may leave free lies above the screen.
const styles = createStyles({poster: {position: 'absolute', top: -1, start: 0, end: 0}});

export function usePosterSize() {
  const {orientation, size} = useScreenInfo();
  const picture = isTablet && !orientation.isPortrait ? detailPage.tabletLandscape : detailPage.default;
  // Never lower than the picture, which is shown whole: a hairline would be left at its sides.
  return {picture, height: Math.ceil((size.width * picture.height) / picture.width)};
}

/** Over the whole width, behind the top of the content. */
export function DetailsPoster({media}: {media: MediaObject}) {
  const {picture, height} = usePosterSize();
  const filters = isMobile ? [pictureFilters.fillBlur] : undefined;
  const imageUri = mw.catalog.getPictureUrl(
    media,
    PictureType.Background,
    picture.width,
    picture.height,
    PictureMode.FIT,
    filters,
  );
  return <BackgroundPoster imageUri={imageUri} imageResizeMode="contain" style={[styles.poster, {height}]} />;
}
