import {useLayoutEffect, useMemo, useRef, useState, type ReactNode} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {returnFalse, returnTrue} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isChannel, isDownload, isEvent, isRecording, isTitle} from '@/foundation/domain';
import {useEventListener, useForceUpdate, useFunction, useSafeAwait} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {
  ParentalControlContext,
  type LockableMedia,
  type ParentalControl,
  type UnlockedMedia,
} from './parentalControlContext';
import {useUnlockModal} from './useUnlockModal';

const TAG = 'ParentalControlProvider';

/** A recording is locked as the programme that it holds. */
const getProgramme = (media: LockableMedia): LockableMedia =>
  (!isDownload(media) && isRecording(media) && media.event) || media;

const shouldBeCheckedForPC = (given: LockableMedia): boolean => {
  const media = getProgramme(given);
  return isDownload(media) || isEvent(media) || isTitle(media) || isChannel(media);
};

/** Milliseconds. Who has given the PIN is not asked again on the way to what he gave it for, however soon the lock closes. */
const onTheWay = 30_000;

/** Nobody is shut out in the middle of what he began before the lock closed, be it a film or the programme on air. */
const isWatched = ({media, rearmDate}: UnlockedMedia): boolean => {
  const {wish} = mw.players.main;
  if (!wish) return false;
  const isOnAir = !isDownload(media) && isEvent(media) && media.isNow && media.channelId === wish.source.id;
  if (!isOnAir && getProgramme(wish.source).id !== media.id) return false;
  const beginning = isOnAir ? Math.max(wish.since, media.start.getTime()) : wish.since;
  return beginning < rearmDate.getTime() + onTheWay;
};

/** Clips beside the titles that they advertise. */
const previewViews: readonly number[] = [
  PlayerViews.HeroBanner,
  PlayerViews.DynamicBanner,
  PlayerViews.DynamicTile,
];

const isValid = (entry: UnlockedMedia): boolean => {
  const duration = mw.configuration.rearmDelay * DateUtils.msInSec;
  return DateUtils.getAge(entry.rearmDate.getTime() - duration) < duration || isWatched(entry);
};

/** Keeps what a PIN has unlocked, and asks for the PIN above all that it holds. */
export function ParentalControlProvider({children}: {children?: ReactNode}) {
  const [unlockedMedia, setUnlockedMedia] = useState<readonly UnlockedMedia[]>([]);
  // Whoever has waited for the PIN asks again before anything is drawn.
  const latest = useRef(unlockedMedia);
  const lastPin = useRef({mediaId: '', at: 0});
  const question = useRef<{mediaId: string; pin: Promise<string>} | undefined>(undefined);
  const {forceUpdateState, forceUpdate} = useForceUpdate();
  const {renderModal, authorizeWithAdultProfile} = useUnlockModal();
  const safeAwait = useSafeAwait();

  const store = (unlocked: readonly UnlockedMedia[]) => {
    latest.current = unlocked;
    setUnlockedMedia(unlocked);
  };
  const resetUnlockedMedia = useFunction(() => {
    lastPin.current.at = 0;
    store([]);
  });
  useEventListener(CustomerEvent.PCEnabledChanged, resetUnlockedMedia, mw.customer);
  useEventListener(CatalogEvent.PCSettingsChanged, forceUpdate, mw.catalog);

  const isBlocked = useFunction((given: LockableMedia): boolean => {
    const media = getProgramme(given);
    if (isPCDisabled()) return false;
    if (latest.current.some(entry => entry.media.id === media.id && isValid(entry))) return false;
    return (!isDownload(media) && isChannel(media)) || media.isBlocked();
  });
  useEventListener(
    PlayerEvent.BlockedByParentalControl,
    ({blocked, event, channel}) => {
      const {main} = mw.players;
      const judged = event || (isChannel(channel) && channel.isFast) ? event : channel;
      const isLocked = !judged || (shouldBeCheckedForPC(judged) && isBlocked(judged));
      // The player knows nothing of PINs.
      if (blocked && !isLocked)
        main.unblockPC().catch((error: unknown) => Log.error(TAG, 'Could not unblock:', error));
      main.setBlocked(blocked && isLocked);
    },
    mw.players.main,
  );
  /** Whoever needs the same answer waits with the one who has asked. */
  const askForPin = (mediaId: string): Promise<string> => {
    if (question.current?.mediaId === mediaId) return question.current.pin;
    const pin = safeAwait(authorizeWithAdultProfile()).finally(() => {
      if (question.current?.pin === pin) question.current = undefined;
    });
    question.current = {mediaId, pin};
    return pin;
  };
  const unlockMedia = useFunction(async (given?: LockableMedia | null): Promise<boolean> => {
    if (!given) return false;
    const media = getProgramme(given);
    if (!isBlocked(media)) return true;
    const {mediaId, at} = lastPin.current;
    if (mediaId !== media.id || DateUtils.getAge(at) > onTheWay) {
      await askForPin(media.id);
      lastPin.current = {mediaId: media.id, at: Date.now()};
    }
    const rearmDate = new Date(Date.now() + mw.configuration.rearmDelay * DateUtils.msInSec);
    const trailers = !isDownload(media) && isTitle(media) ? media.trailers : [];
    const added = [media, ...trailers].map(each => ({media: each, rearmDate}));
    const until = DateUtils.formatDate(rearmDate, 'HH:mm:ss DD/MM/YYYY');
    Log.debug(TAG, `Media: '${media.name}' unlocked until: ${until}`);
    store([...latest.current.filter(isValid), ...added]);
    return true;
  });

  const {main} = mw.players;
  // Before any screen starts what it shows.
  useLayoutEffect(() => {
    main.gate = (source, viewId) => {
      // A channel plays hidden, with the question in its place, for as long as a programme is locked.
      const isWatching = !previewViews.includes(viewId) && (isDownload(source) || !isChannel(source));
      if (!isWatching || !shouldBeCheckedForPC(source) || !isBlocked(source)) return true;
      return unlockMedia(source).catch(returnFalse);
    };
    return () => {
      main.gate = returnTrue;
    };
  }, [main, isBlocked, unlockMedia]);

  const control = useMemo<ParentalControl>(
    () => ({
      isMediaBlocked: media => isBlocked(media),
      shouldBeCheckedForPC,
      unlockMedia,
      resetUnlockedMedia,
      unlockedMedia,
    }),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- after a change of the settings all is asked anew
    [isBlocked, unlockMedia, resetUnlockedMedia, unlockedMedia, forceUpdateState],
  );
  return (
    <ParentalControlContext value={control}>
      {children}
      {renderModal()}
    </ParentalControlContext>
  );
}
ParentalControlProvider.displayName = 'ParentalControlProvider';
