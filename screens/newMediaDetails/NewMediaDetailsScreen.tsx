/*
 * Shows one media item as a strip of sections over a background poster. The route's parameters
 * lead to the data, the data to the handlers, and both to the section configs, whose number sizes
 * the strip. Back climbs through the strip before it leaves the screen. While the media is
 * blocked, the content stays out of the tree and unlocking is requested.
 */
import {useMemo} from 'react';
import {STBMenuState} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {getItemKey, type DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import type {MediaDetailParams} from '@/components/navigation/routeParams';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useFunction, useIsScreenFocused, useLazyEffect, useRouteParams} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {BackgroundPoster} from './background/BackgroundPoster';
import {getBackgroundMipmaps} from './background/mipmaps';
import {useSectionsData} from './data/useSectionsData';
import {useSectionsHandlers} from './data/useSectionsHandlers';
import {SectionsContainer} from './sections/SectionsContainer';
import {useSectionsConfigs} from './sections/useSectionsConfigs';
import {useSectionStrip} from './sections/useSectionStrip';

const styles = createStyles({screen: {backgroundColor: constColors.black}});

function ItemDetails({params}: {params: DetailsParams}) {
  const {sectionsData: data, sectionsDataHandlers} = useSectionsData(params);
  const {handlers, renderHandlersComponents} = useSectionsHandlers(data, sectionsDataHandlers);
  const {media, mediaBlocked, selectedSeason} = data;
  const {isScreenBlurred} = useIsScreenFocused();

  // Depends on the focus as well as the block, so coming back to a screen that is still blocked
  // asks again. A blurred screen does not ask, which keeps the request off whatever is in front.
  useLazyEffect(() => {
    if (mediaBlocked && !isScreenBlurred) void handlers.unlockMedia(handlers.goBack);
  }, [mediaBlocked, isScreenBlurred]);

  // A season without a picture of its own has that of its series.
  const mipmaps = useMemo(() => {
    // selectedSeason comes first, so choosing another season can change the poster without
    // reloading the item.
    const ofSeason = getBackgroundMipmaps(selectedSeason);
    return ofSeason.length > 0 ? ofSeason : getBackgroundMipmaps(media);
  }, [selectedSeason, media]);

  const sectionsConfigs = useSectionsConfigs({data, handlers, hasBackground: mipmaps.length > 0});
  const strip = useSectionStrip(sectionsConfigs.length);

  // Only from the first section, index 0, does Back leave; from a later one, such as index 2, it
  // moves the strip up instead.
  const onBackButtonPressed = useFunction(() => {
    if (strip.focusedIndex > 0) strip.move(Direction.Up);
    else handlers.goBack();
    // Both branches have acted on the press by now, so it is reported as handled in either case.
    return true;
  });

  // Blocking hides only what is drawn: the hooks above still run, as they must on each render. The
  // handlers' own components also go while another screen is in front.
  return (
    <ZelvoScreen
      popStackOnBack
      menuState={STBMenuState.Hidden}
      onBackButtonPressed={onBackButtonPressed}
      style={styles.screen}
      testID="screen_new_media_details"
    >
      {!mediaBlocked && (
        <>
          <BackgroundPoster mipmaps={mipmaps} />
          <SectionsContainer {...{sectionsConfigs, strip}} sectionsVisible={data.sectionsVisible} />
          {!isScreenBlurred && renderHandlersComponents()}
        </>
      )}
    </ZelvoScreen>
  );
}

/** The details of one item on a big screen; another item on the same route starts them afresh. */
export function NewMediaDetailsScreen() {
  const params = useRouteParams<MediaDetailParams>();
  // Without the key React would keep the same instance for the next item, along with its state,
  // such as the focused section.
  return <ItemDetails key={getItemKey(params)} params={params} />;
}

export default NewMediaDetailsScreen;
