/*
 * Hosts the programme guide and owns what its two bodies share: the channels, the event menu,
 * recording, the start of playback and the error popup. The screen size decides which body is
 * loaded, and both take the same props. On focus the event named by the route is read and handed
 * down for the grid to scroll to, then the recordings are updated; on blur that request is
 * dropped. Presses come back up through callbacks and end in the player launcher, the details or
 * the menu popup.
 */
import {useEffect, useMemo, useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {EpgMenuPopup} from '@/components/epg/menu/EpgMenuPopup';
import {updateRecordings} from '@/components/epg/shared/updateRecordings';
import InteractionSuspense from '@/components/kit/conditional/InteractionSuspense';
import {STBMenuState} from '@/components/kit/contexts/stbMenu';
import {NavigationFocusGuard} from '@/components/kit/focus';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import type {ViewMode} from '@/components/kit/navigation/ViewMode';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {defaultStyles} from '@/components/kit/styling';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {NoChannelsAvailableScreen} from '@/components/player/errors/NoChannelsAvailableScreen';
import {loadPlace} from '@/components/pages/loadPlace';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, ChannelListType, MediaType} from '@/foundation/domain';
import {useEventListener, useFunction, useNavigation, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import {isBigScreen, isPiGOnEpgEnabled, isTablet, isWeb} from '@/foundation/platform';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {EpgBodyProps} from './EpgBodyProps';
import {useEventMenu} from './useEventMenu';
import {useGuideChannels} from './useGuideChannels';

const TAG = 'EpgScreen';
const contentLocation = ContentLocation.EPG;
/**
 * A tablet stops playback and closes the floater as the guide appears. Elsewhere the floater stays
 * and playback stops only if isPiGOnEpgEnabled is off. The screen for missing channels gets the
 * same values, so a running player is treated alike on both.
 */
const playback = {stopPlaybackOnAppear: isTablet || !isPiGOnEpgEnabled, closeFloaterOnAppear: isTablet};

/**
 * Importing inside the branch keeps a device from loading the body of the other class.
 */
const Body = loadPlace<EpgBodyProps>(async () =>
  isBigScreen
    ? (await import('./EpgScreenGrosso')).EpgScreenGrosso
    : (await import('./EpgScreenPiccolo')).EpgScreenPiccolo,
);

/** A browser has no transition to wait for, only an idle moment that a starting player does not leave it. */
const AfterTransition = ({children}: {children: ReactNode}) =>
  isBigScreen && !isWeb ? <InteractionSuspense debugName={TAG}>{children}</InteractionSuspense> : children;

/** The programme guide of tablets and big screens. */
export function EpgScreen() {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {mediaId, mediaType} = useRouteParams<{mediaId: string; mediaType: MediaType}>();
  const [requestedEvent, setRequestedEvent] = useState<EventObject>();
  const {channels, channelListType, loadingChannels, onFavoritesChanged} = useGuideChannels();
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const mobileHeader = useMemo(() => ({title: t('cms.epg')}), [t]);

  const watchLive = useFunction(
    (channelId: string, viewMode?: ViewMode) =>
      void startPlayback({tvScreenParams: {channelId, viewMode}, contentLocation}),
  );
  const openDetails = useFunction((event: EventObject) =>
    openMediaDetails(navigation, event.id, event.getType(), contentLocation),
  );
  const {menu, openMenuPopup, recording} = useEventMenu({
    watchLive,
    openDetails,
    onFavoritesChanged,
    play: source => void startPlayback({source, contentLocation}),
  });
  // Fetched ahead, so that the first press on an event need not wait for the popup.
  useEffect(() => void EpgMenuPopup.preload(), []);

  useEventListener(
    CatalogEvent.ChannelListRefreshError,
    () =>
      showError({
        title: t('epg.errors.connectionProblem.title'),
        message: t('epg.errors.connectionProblem.message'),
      }),
    mw.catalog,
  );

  // The route's event comes before the recordings, so the grid can move to it without waiting for
  // the update. A failure is logged and leaves the guide on screen.
  const onScreenFocused = useFunction(async () => {
    try {
      if (mediaId && mediaType === MediaType.Event) {
        setRequestedEvent(await safeAwait(mw.catalog.getEventById(mediaId)));
        // Clears the request once it is served. Without this, coming back from the details would
        // find the same mediaId and make the grid jump to that event again.
        navigation?.setParams({mediaId: undefined, mediaType: undefined});
      }
      await updateRecordings(TAG);
    } catch (failure) {
      Log.error(TAG, `Failed to get event ${mediaId}`, failure);
    }
  });

  // Only an empty full list means that there are no channels at all. An empty list of another
  // type, such as favourites, keeps the guide, whose body hands the empty list to its own popup.
  // The return stands below the hooks because React needs them to run in the same order on each
  // render.
  if (!loadingChannels && !channels.length && channelListType === ChannelListType.All)
    return <NoChannelsAvailableScreen {...playback} />;
  return (
    <ZelvoScreen
      {...playback}
      style={defaultStyles.flex1}
      mobileHeaderProps={mobileHeader}
      menuState={STBMenuState.Hidden}
      shouldUnblockIdleActionsOnAppear={false}
      enablePlayerStateRestoring
      allowedOrientations="all"
      onScreenFocused={() => void onScreenFocused()}
      onScreenBlurred={() => setRequestedEvent(undefined)}
      testID="screen_epg"
    >
      <AfterTransition>
        <Body
          {...{channels, requestedEvent, openMenuPopup}}
          onChannelPress={watchLive}
          onInfoButtonPressed={openDetails}
          onRecordButtonPressed={recording.onRecordKey}
        />
      </AfterTransition>
      {menu && <EpgMenuPopup {...menu} visible />}
      <NavigationFocusGuard>
        {error && <ErrorPopup error={error} onClose={onCloseErrorPopup} />}
      </NavigationFocusGuard>
      {renderPlayerLauncherComponent()}
      {recording.renderRecordingPopups()}
    </ZelvoScreen>
  );
}

export default EpgScreen;
