/*
 * Works out whether the cast button is usable over catch-up television and what a press does. A
 * press takes the main player's current media, opens its detail page, leaves media and position
 * with the cast context, and shows a popup last. Without current media it does nothing.
 */
import {useContext} from 'react';
import {ContentType} from '@/foundation/domain';
import {useFunction, useNavigation, useRoute, useScreenInfo} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {ChromecastContext} from '@/components/kit/contexts';
import {isChromecastDisconnected} from '@/mw/chromecast/connectionState';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';

/**
 * Missing params, a missing key and an empty value all fall back to the zapper.
 */
const getContentLocation = (params: object | undefined): unknown =>
  (params && 'contentLocation' in params && params.contentLocation) || ContentLocation.Zapper;

/** The cast button over catch-up television. */
export const useChromecastTvScreenControl = () => {
  const cast = useContext(ChromecastContext);
  const navigation = useNavigation();
  const route = useRoute();
  const {isLandscape} = useScreenInfo().orientation;
  const isDisconnected = isChromecastDisconnected(cast.connectionState.current);
  const castControlHandler = useFunction(() => {
    const {main} = mw.players;
    const media = main.getCurrentMedia();
    if (!media) return;
    navigation?.navigate(AppRoutes.MediaDetail, {
      mediaId: media.id,
      mediaType: media.getType(),
      contentLocation: getContentLocation(route?.params),
    });
    // Media and position, 0 when the player has none, are handed over before the popup opens, so
    // they are in place when a device is picked.
    cast.setMediaContext(media);
    cast.castAfterConnecting(main.getParameters().position ?? 0);
    if (isDisconnected) cast.showDeviceListPopup();
    else cast.showDisconnectPopup();
  });
  return {
    castControlEnabled:
      isLandscape &&
      isDisconnected &&
      cast.availableDevices.length > 0 &&
      mw.players.main.contentType === ContentType.TSTV,
    castControlHandler,
  };
};
