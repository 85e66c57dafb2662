import {useLayoutEffect, useMemo, useRef, useState, type ReactNode} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {returnFalse, returnTrue} from '@/foundation/core/functions/values';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isChannel, isDownload, isEvent, isRecording, isTitle} from '@/foundation/domain';
import {useEventListener, useForceUpdate, useFunction, useSafeAwait} from '@/foundation/hooks';
import {isOnAir} from '@/mw/catalog/endOnAir';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {lookForNewLimits} from '@/mw/customer/newLimits';
import {describeLimits} from '@/mw/customer/profileSettings';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {BlockingStatus} from '@/mw/playback/PlayerEvents';
import type {PlaybackSource} from '@/mw/playback/playerRegistry';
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
  const isShown =
    !isDownload(media) && isEvent(media) && isOnAir(media) && media.channelId === wish.source.id;
  if (!isShown && getProgramme(wish.source).id !== media.id) return false;
  const beginning = isShown ? Math.max(wish.since, media.start.getTime()) : wish.since;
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
  const question = useRef<{media: LockableMedia; pin: Promise<string>} | undefined>(undefined);
  const {forceUpdateState, forceUpdate} = useForceUpdate();
  const {renderModal, authorizeWithAdultProfile, resetUnlockModal} = useUnlockModal();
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
  const isLocked = (media: LockableMedia) => shouldBeCheckedForPC(media) && isBlocked(media);
  const isProgrammeLocked = ({event, channel}: BlockingStatus) => {
    const judged = event || (isChannel(channel) && channel.isFast) ? event : channel;
    return !judged || isLocked(judged);
  };
  /** What the present playback says of its programme; of a film it says nothing. */
  const programme = useRef<BlockingStatus | undefined>(undefined);
  useEventListener(
    PlayerEvent.BlockedByParentalControl,
    status => {
      const {main} = mw.players;
      const isHidden = status.blocked && isProgrammeLocked(status);
      // The player knows nothing of PINs.
      if (status.blocked && !isHidden)
        main.unblockPC().catch((error: unknown) => Log.error(TAG, 'Could not unblock:', error));
      main.setBlocked(isHidden);
      programme.current = status;
    },
    mw.players.main,
  );
  /** Whoever needs the same answer waits with the one who has asked. */
  const askForPin = (media: LockableMedia): Promise<string> => {
    if (question.current?.media.id === media.id) return question.current.pin;
    const pin = safeAwait(authorizeWithAdultProfile()).finally(() => {
      if (question.current?.pin === pin) question.current = undefined;
    });
    question.current = {media, pin};
    return pin;
  };
  const unlockMedia = useFunction(async (given?: LockableMedia | null): Promise<boolean> => {
    if (!given) return false;
    const media = getProgramme(given);
    if (!isBlocked(media)) return true;
    const {mediaId, at} = lastPin.current;
    if (mediaId !== media.id || DateUtils.getAge(at) > onTheWay) {
      try {
        await askForPin(media);
      } catch (error) {
        if (isBlocked(media)) throw error;
        return true;
      }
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
  const isShut = (source: PlaybackSource, viewId: number): boolean => {
    // A channel plays hidden, with the question in its place, for as long as a programme is locked.
    const isWatching = !previewViews.includes(viewId) && (isDownload(source) || !isChannel(source));
    return isWatching && isLocked(source);
  };
  const gate = useFunction((source: PlaybackSource, viewId: number) => {
    programme.current = undefined;
    if (!previewViews.includes(viewId)) lookForNewLimits();
    return !isShut(source, viewId) || unlockMedia(source).catch(returnFalse);
  });
  // Before any screen starts what it shows.
  useLayoutEffect(() => {
    main.gate = gate;
    return () => {
      main.gate = returnTrue;
    };
  }, [main, gate]);

  /** Limits may change while something plays: a film that is closed now passes the gate again, a channel hides its programme. */
  const judgeAgain = useFunction(() => {
    const asked = question.current?.media;
    if (asked && !isBlocked(asked)) resetUnlockModal();
    const {wish} = main;
    // What is interrupted is judged when it goes on.
    if (!wish || wish.hasEnded || !main.isPlayerActive()) return;
    const {source, viewId, playRate, position} = wish;
    const {current: status} = programme;
    const report = (error: unknown) => Log.warn(TAG, 'New limits do not hold for what plays:', error);
    if (!status) {
      const isAskedFor = asked?.id === getProgramme(source).id;
      if (isShut(source, viewId) && !isAskedFor)
        main.start(viewId, source, {playRate, position}).catch(report);
      return;
    }
    const blocked = !isPCDisabled() && isProgrammeLocked(status);
    if (blocked === main.isPCBlocked) return;
    forceUpdate();
    (blocked ? main.blockPC() : main.unblockPC()).catch(report);
    main.notify(PlayerEvent.BlockedByParentalControl, {...status, blocked});
  });
  useEventListener(
    CustomerEvent.CurrentProfileRefreshed,
    ({from, to}) => {
      // Nobody is asked anew for what he has unlocked because somebody has changed a name.
      if (describeLimits(from) === describeLimits(to)) return;
      // What a PIN has unlocked may be forgotten with the same change.
      queueMicrotask(judgeAgain);
    },
    mw.customer,
  );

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
