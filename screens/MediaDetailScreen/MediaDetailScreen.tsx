import {useMemo, useState} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts';
import {BackButton} from '@/components/kit/inputs';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {DetailsNotAvailable} from '@/components/mediadetails/DetailsNotAvailable';
import {getItemKey, type DetailsParams} from '@/components/mediadetails/loading/DetailsParams';
import {mediaDetailHorizontalMargin} from '@/components/mediadetails/mediaDetailMargins';
import {useLeaveScreen} from '@/components/mediadetails/useLeaveScreen';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {MediaType} from '@/foundation/domain';
import {FocusParent} from '@/foundation/focus';
import {
  useEffectOnce,
  useFunction,
  useNavigation,
  useRouteParams,
  useSafeAreaInsetsFixed,
} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import {isDesktopBrowser, isMobile, isTVOS} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {DetailsContent, DetailsView} from './DetailsContent';
import {useDetailsLoad} from './useDetailsLoad';
import {useDetailsLock} from './useDetailsLock';
import {useSeries} from './useSeries';

const styles = createStyles({
  header: {position: 'absolute', zIndex: 1, pointerEvents: 'box-none'},
  spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  back: {start: (mediaDetailHorizontalMargin - dimensions.backButton.size) / 2},
});

interface Props {
  params: DetailsParams;
  /** On phones and tablets an episode that has replaced its series leads back to it. */
  shouldReturnToSeriesOnBack: boolean;
}

function ItemDetails({params, shouldReturnToSeriesOnBack}: Props) {
  const navigation = useNavigation();
  const {top} = useSafeAreaInsetsFixed();
  const series = useSeries();
  const {media, recommendations, error, updateMedia} = useDetailsLoad(params, series);
  const backToPreviousScreen = useLeaveScreen(params.onBackPress);
  const lock = useDetailsLock(media, series.loadedEpisode ?? media, backToPreviousScreen);

  const onBackButtonPressed = useFunction(() => {
    const {episode} = getMediaSubtypes(media);
    if (shouldReturnToSeriesOnBack && episode) {
      openMediaDetails(
        navigation,
        episode.seriesId,
        MediaType.Series,
        params.contentLocation,
        episode.seasonId,
      );
    } else {
      backToPreviousScreen();
    }
    return true;
  });
  const mobileHeaderProps = useMemo(
    () => ({
      showBackButton: true,
      floating: true,
      onBackPress: onBackButtonPressed,
      style: [styles.header, {top}],
    }),
    [onBackButtonPressed, top],
  );

  // The code arrives while the item does.
  useEffectOnce(() => void DetailsView.preload());

  const isShown = media && !lock.parentalControlEnabled;
  const isLoading = media ? series.loading === 'episode' && !isDesktopBrowser : !error;
  return (
    <ZelvoScreen
      popStackOnBack
      menuState={STBMenuState.Hidden}
      stopPlaybackOnAppear={false}
      onBackButtonPressed={onBackButtonPressed}
      mobileHeaderProps={mobileHeaderProps}
    >
      <FocusParent
        trapFocus
        holdFocus
        rememberLastFocused
        debugName="MediaDetails"
        enterStrategy={isTVOS ? 'topLeft' : 'byPriority'}
        style={defaultStyles.flex1}
      >
        {isShown && <DetailsContent {...{media, recommendations, series, lock, params, updateMedia}} />}
        {isDesktopBrowser && <BackButton isOverVideo onPress={onBackButtonPressed} style={styles.back} />}
      </FocusParent>
      {isLoading && <ActivityIndicator size="large" style={styles.spinner} />}
      {error && <DetailsNotAvailable onClose={backToPreviousScreen} />}
    </ZelvoScreen>
  );
}

/** The details of one item; another item on the same route starts them afresh. */
export function MediaDetailScreen() {
  const params = useRouteParams<DetailsParams>();
  const key = getItemKey(params);
  const [shown, setShown] = useState({key, type: params.mediaType, followsSeries: false});
  if (shown.key !== key)
    setShown({key, type: params.mediaType, followsSeries: shown.type === MediaType.Series});
  return (
    <ItemDetails key={key} params={params} shouldReturnToSeriesOnBack={isMobile && shown.followsSeries} />
  );
}

export default MediaDetailScreen;
