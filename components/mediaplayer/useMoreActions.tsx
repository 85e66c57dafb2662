/*
 * Supplies the popup with further actions for the media that plays, and a share function that also
 * works without the popup. The open state lives here: the caller triggers openMoreActions and
 * renders moreActionsPopup. While the popup is open, its list is rebuilt on each render, so the
 * watch list entry follows the state that useWatchListToggle reports.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {useShareLink} from '@/components/kit/pickers/useShareLink';
import {MoreActionsPopup, type MoreAction} from '@/components/mediadetails/popups/MoreActionsPopup';
import {Log} from '@/foundation/core/log';
import {getMediaUrl} from '@/foundation/core/urls/shareUrls';
import {useNavigation, useToggle} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {useWatchListToggle} from './useWatchListToggle';

const TAG = 'MediaPlayer';

/** Details, sharing and the watch list of what plays. */
export function useMoreActions(media: MediaObject | undefined, contentLocation: ContentLocation | undefined) {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const {shareLink} = useShareLink();
  const [isOpen, {on: openMoreActions, off: close}] = useToggle();
  const watchList = useWatchListToggle(media);

  const share = () => {
    // Without media, sharing ends here with a log entry, and the viewer gets no message from this
    // code.
    if (!media) return Log.error(TAG, 'shareMediaHandler: Unable to share media - media is missing!');
    const message = t('mediaPlayer.shareMessage', {assetTitle: media.name});
    // The promise is not returned, so a failure has to be caught here; otherwise it would surface
    // as an unhandled rejection.
    shareLink({message, url: getMediaUrl(media)}).catch((error: unknown) =>
      Log.error(TAG, 'Could not share:', error),
    );
  };

  const getWatchListEntries = (): MoreAction[] => {
    // The hook gives undefined for media that cannot be on the watch list, and the popup then has
    // no such entry.
    if (!watchList) return [];
    const {adds, icon, loading, toggle} = watchList;
    // The key identifies the action and also ends the translation key, as in
    // mediaPlayer.addToWatchList. Renaming it means renaming the text as well.
    const key = adds ? 'addToWatchList' : 'removeFromWatchList';
    const onPress = () => {
      // The popup closes without waiting for the request. The loading state belongs to the hook
      // outside the popup, so it outlasts the closing and shows if the popup is opened again
      // meanwhile.
      void toggle();
      close();
    };
    return [{key, text: t(`mediaPlayer.${key}`), icon, loading, onPress}];
  };

  const getActions = (subject: MediaObject): MoreAction[] => [
    {
      key: 'moreInfo',
      text: t('common.moreInfo'),
      icon: IconType.MoreInfo,
      onPress: () => openMediaDetails(navigation, subject.id, subject.getType(), contentLocation),
    },
    ...(mw.configuration.shareMediaEnabled
      ? [{key: 'shareMedia', text: t('common.share'), icon: IconType.Share, onPress: share}]
      : []),
    ...getWatchListEntries(),
  ];

  // The popup value is falsy while closed or without media, so the caller can place it straight
  // into its output.
  return {
    share,
    openMoreActions,
    moreActionsPopup: media && isOpen && (
      <MoreActionsPopup visible actions={getActions(media)} onClose={close} />
    ),
  };
}
