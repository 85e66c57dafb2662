/*
 * Sends the press on a virtual channel to the target of its soft link: the details of a title, the
 * grid of a category, or an external link. Failures of the external link are logged and shown in a
 * popup. The caller receives the press handler together with a function that renders this popup,
 * and must draw the latter for the error to be seen.
 */
import type {ReactNode} from 'react';
import {openMediaDetailsWithSoftlink} from '@/components/kit/navigation/openDetails';
import {openExternalLink} from '@/components/mediadetails/popups/openExternalLink';
import {useDeeplinkingErrorPopup} from '@/components/mediadetails/popups/useDeeplinkingErrorPopup';
import {Log} from '@/foundation/core/log';
import {MediaType, SoftLinkType} from '@/foundation/domain';
import {useFunction, type useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const TAG = 'useVirtualChannelOnPress';

/** A virtual channel plays nothing: it leads to a title, a category or another application. */
export function useVirtualChannelOnPress(
  navigation: ReturnType<typeof useNavigation>,
): [
  onPress: (channel: ChannelObject, contentLocation?: ContentLocation) => void,
  renderError: () => ReactNode,
] {
  const {showDeeplinkingErrorPopup: showError, renderDeeplinkingErrorPopup: renderError} =
    useDeeplinkingErrorPopup();

  // Catches everything itself, because onPress starts it without waiting and nobody else would
  // handle a rejection.
  const openExternal = async (link: string) => {
    try {
      await openExternalLink(link);
    } catch (error) {
      showError();
      Log.error(TAG, error);
    }
  };

  // A regular channel, or a virtual one without a link, is logged and goes nowhere. The content
  // location is passed on for titles alone. For an external link the id holds the address itself,
  // not the id of a media item.
  const onPress = useFunction(({isVirtual, softlink}: ChannelObject, contentLocation?: ContentLocation) => {
    if (!isVirtual || !softlink)
      Log.error(TAG, 'Trying to handle onPress for virtual channel on regular one');
    else if (softlink.type === SoftLinkType.ToTitle)
      openMediaDetailsWithSoftlink(navigation, softlink, MediaType.Title, contentLocation);
    else if (softlink.type === SoftLinkType.ToCategory) navigation?.navigate(AppRoutes.MediaGrid, {softlink});
    else if (softlink.type === SoftLinkType.ToExternal) void openExternal(softlink.id);
  });

  return [onPress, renderError];
}
