import type {ReactNode} from 'react';
import {openMediaDetailsWithSoftlink} from '@/components/kit/navigation/openDetails';
import {useDeeplinkingErrorPopup} from '@/components/mediadetails/popups/useDeeplinkingErrorPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {MediaType, SoftLinkType} from '@/foundation/domain';
import {useFunction, type useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const TAG = 'useVirtualChannelOnPress';

/** Browsers skip blanks and control characters when they read the scheme. */
const wouldRunInPage = (link: string) => /^(javascript|data):/i.test(link.replace(/[^!-~]/g, ''));

/** A virtual channel plays nothing: it leads to a title, a category or another application. */
export function useVirtualChannelOnPress(
  navigation: ReturnType<typeof useNavigation>,
): [
  onPress: (channel: ChannelObject, contentLocation?: ContentLocation) => void,
  renderError: () => ReactNode,
] {
  const {showDeeplinkingErrorPopup: showError, renderDeeplinkingErrorPopup: renderError} =
    useDeeplinkingErrorPopup();

  const openExternal = async (link: string) => {
    try {
      if (wouldRunInPage(link))
        throw new Error(ErrorType.InvalidParameter, 'The link leads to no application');
      await mw.system.openLink(link);
    } catch (error) {
      showError();
      Log.error(TAG, error);
    }
  };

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
