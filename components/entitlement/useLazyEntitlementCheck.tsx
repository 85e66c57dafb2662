/*
 * Decides whether media may be played and raises an error popup when the check refuses it.
 * checkEntitlement answers for events by looking up their channel, and for titles by refreshing
 * their entitlement state; other media passes unchecked. The caller gets just a boolean and has to
 * render the popup through renderNotEntitledErrorPopup.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isEvent, isTitle, UpdateMediaParams} from '@/foundation/domain';
import {useDisposable, useFunction} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

const TAG = 'useLazyEntitlementCheck';

/** Asks for the right to watch at the last moment: titles from lists do not carry it. */
export const useLazyEntitlementCheck = () => {
  const {t} = useTranslation();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const updateEntitlement = useDisposable((title: TitleObject) =>
    mw.catalog.updateMedia(title, UpdateMediaParams.EntitlementState),
  );

  // Returning false lets a check write "isEntitled || refuse(...)", which raises the popup and
  // gives the answer in one step. Error is the imported class here, not the global one, so a cause
  // of another kind leaves mwError undefined.
  const refuse = (reason: 'notEntitled' | 'entitlementCheckError', cause?: unknown): false => {
    showError({
      mwError: cause instanceof Error ? cause : undefined,
      title: t(`playbackError.${reason}.title`),
      message: t(`playbackError.${reason}.message`),
      icon: IconType.ErrorAuthorizationLimitation,
    });
    return false;
  };

  const checkEvent = ({id, channelId}: EventObject): boolean => {
    const isEntitled = mw.catalog.isChannelEntitled(channelId);
    Log.debug(
      TAG,
      `User is ${isEntitled ? '' : 'not '}entitled to access event ${id} on channels ${channelId}`,
    );
    return isEntitled || refuse('notEntitled');
  };

  const checkTitle = async (title: TitleObject): Promise<boolean> => {
    // With the lazy check off, the title answers from what it already holds, and a refusal raises
    // no popup from here.
    if (!mw.configuration.isLazyEntitlementCheckEnabled) return title.isPlayAllowed();
    try {
      await updateEntitlement(title);
    } catch (cause) {
      Log.error(TAG, `Failed to update title entitlement state for title ${title.id} - got error`, cause);
      // A refresh that fails refuses playback too, but under its own text, so the user can tell it
      // from a missing right.
      return refuse('entitlementCheckError', cause);
    }
    // Read after the refresh, which leaves the new state on the title. Only Entitled passes, so a
    // purchase still in progress is refused.
    const isEntitled = title.entitlementState === EntitlementState.Entitled;
    Log.debug(TAG, `User is ${isEntitled ? '' : 'not '}entitled to access title`, title.id);
    return isEntitled || refuse('notEntitled');
  };

  return {
    checkEntitlement: useFunction(async (media: MediaObject): Promise<boolean> => {
      if (isEvent(media)) return checkEvent(media);
      return isTitle(media) ? checkTitle(media) : true;
    }),
    renderNotEntitledErrorPopup: () =>
      error ? <ErrorPopup error={error} onClose={onCloseErrorPopup} /> : null,
    closeNotEntitledErrorPopup: onCloseErrorPopup,
  };
};
