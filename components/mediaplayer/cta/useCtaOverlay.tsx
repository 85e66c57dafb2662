import {useRef, useState} from 'react';
import {BookmarkHandling} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import type {PlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {zelvoAppState} from '@/foundation/core/appState';
import {Log} from '@/foundation/core/log';
import type {Cta, CtaRange} from '@/foundation/domain/cta';
import {isTitle} from '@/foundation/domain/guards';
import {
  useChangeEffect,
  useEventListener,
  useFunction,
  useNavigation,
  useSafeAwait,
  useSynchronizedState,
} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import {findCtaRange} from './findCtaRange';

const TAG = 'useCtaOverlay';
const noRanges: CtaRange[] = [];

const CtaOverlay = loadOnDemand(async () => (await import('./CtaOverlay')).CtaOverlay);

interface Options {
  media: MediaObject | undefined;
  startPlayback: PlayerLauncher['startPlayback'];
  showPlayerOverlay: () => void;
  contentLocation: ContentLocation | undefined;
  bingeActive: boolean;
  backgroundVisible: boolean;
  focusable: boolean;
}

/** Offers another title during stretches of the one that plays, and returns to this one after it. */
export function useCtaOverlay({
  media,
  startPlayback,
  showPlayerOverlay,
  contentLocation,
  bingeActive,
  ...look
}: Options) {
  const {main} = mw.players;
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const ranges = isTitle(media) ? media.ctaRanges : noRanges;
  const [shown, setShown] = useState<CtaRange>();
  const [isStarting, setStarting] = useState(false);
  const [{state: interruptedMedia, getStateSync: getInterrupted}, setInterrupted] = useSynchronizedState<
    MediaObject | undefined
  >(undefined);
  const [{state: ctaPlaybackRunning, getStateSync: isCtaPlaying}, setCtaPlaying] =
    useSynchronizedState(false);
  const history = useRef<{dismissed?: CtaRange | undefined; position: number; isWindingBack: boolean}>({
    position: 0,
    isWindingBack: false,
  });

  const forgetDismissed = () => {
    if (!isCtaPlaying()) history.current.dismissed = undefined;
  };
  const takePosition = (position: number) => {
    history.current.position = position;
    const {dismissed} = history.current;
    setShown(isCtaPlaying() || bingeActive ? undefined : findCtaRange(ranges, position, {shown, dismissed}));
  };
  const dismiss = useFunction(() => {
    history.current.dismissed = shown ?? history.current.dismissed;
    setShown(undefined);
  });

  const start = (source: MediaObject, bookmarkHandling: BookmarkHandling) =>
    startPlayback({source, contentLocation, bookmarkHandling, refreshBookmark: true});

  const startInterruptedMedia = useFunction(() => {
    const interrupted = getInterrupted();
    if (!interrupted)
      return Log.error(
        TAG,
        'Interrupted media is missing - unable to restore the playback after watching CTA',
      );
    setInterrupted(undefined);
    void start(interrupted, BookmarkHandling.StartFromBookmark);
  });

  const take = useFunction(async ({id}: Cta) => {
    if (isStarting) return;
    setStarting(true);
    try {
      const title = await safeAwait(mw.catalog.getTitleById(id));
      setInterrupted(main.getCurrentMedia());
      dismiss();
      await safeAwait(start(title, BookmarkHandling.StartFromBeginning)).finally(showPlayerOverlay);
    } catch (error) {
      Log.error(TAG, `Failed to fetch title related to CTA with id ${id} - got error`, error);
    }
    setStarting(false);
  });

  const onPosition = ({position = 0, ad}: PositionChange) => {
    if (ad) return setShown(undefined);
    if (position < history.current.position) forgetDismissed();
    takePosition(position);
  };
  const onReady = () => {
    history.current.isWindingBack = false;
    const interrupted = getInterrupted();
    setCtaPlaying(!!interrupted && !interrupted.equals(main.getCurrentMedia()));
    takePosition(main.getParameters().position ?? 0);
  };
  const onEnd = () => {
    if (isCtaPlaying()) return startInterruptedMedia();
    forgetDismissed();
    setInterrupted(undefined);
  };
  const onStop = () => {
    // The background and the next screen stop the player too.
    const isWatching = zelvoAppState.currentState === 'active' && navigation?.isFocused();
    if (isWatching && isCtaPlaying() && getInterrupted()) startInterruptedMedia();
  };
  const onWindingStopped = () => {
    if (history.current.isWindingBack) forgetDismissed();
    history.current.isWindingBack = false;
  };

  const hasRanges = ranges.length > 0;
  const isInvolved = hasRanges || !!interruptedMedia || ctaPlaybackRunning;
  useEventListener(PlayerEvent.PositionChanged, onPosition, main, hasRanges);
  useEventListener(PlayerEvent.Ready, onReady, main, isInvolved);
  useEventListener(PlayerEvent.EndOfContent, onEnd, main, isInvolved);
  useEventListener(PlayerEvent.StopRequested, onStop, main, isInvolved);
  useEventListener(
    PlayerEvent.Rewinding,
    ({delta}) => (history.current.isWindingBack = delta < 0),
    main,
    hasRanges,
  );
  useEventListener(PlayerEvent.RewindStopped, onWindingStopped, main, hasRanges);

  useChangeEffect(() => bingeActive && dismiss(), [bingeActive]);
  useChangeEffect(() => {
    const {position} = main.getParameters();
    if (position !== undefined && media?.equals(main.getCurrentMedia())) takePosition(position);
    else setShown(undefined);
  }, [ranges]);

  const renderCtaOverlay = () =>
    shown && (
      <CtaOverlay
        cta={shown.cta}
        backgroundVisible={look.backgroundVisible}
        focusable={look.focusable}
        showActivityIndicator={isStarting}
        onPress={take}
        onClose={dismiss}
        onOverlayPress={showPlayerOverlay}
      />
    );

  return {
    renderCtaOverlay,
    ctaOverlayVisible: !!shown,
    ctaPlaybackRunning,
    interruptedMedia,
    startInterruptedMedia,
  };
}

export type CtaControls = ReturnType<typeof useCtaOverlay>;
