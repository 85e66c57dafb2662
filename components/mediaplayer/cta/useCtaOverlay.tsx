/*
 * Watches the position of the main player, offers a call to action while the position lies in one
 * of the media's ranges, and swaps playback over to the offered title and back. Player events
 * drive it: position changes choose the range, Ready finds out whether the offered title is what
 * now plays, and its end or a stop by the viewer restarts what was interrupted. The interruption
 * is handed in from outside, so that it outlives this hook, while the ref keeps the last position
 * and the dismissed range without causing renders.
 */
import {useRef, useState} from 'react';
import {BookmarkHandling} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import type {PlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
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
import {promptExtra} from '@/mw/bo-proxy/bo/extra';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import {findCtaRange} from './findCtaRange';

const TAG = 'useCtaOverlay';
/**
 * One shared array, because `ranges` is a dependency of a change effect below: a new empty array
 * in each render would look like a change every time.
 */
const noRanges: CtaRange[] = [];

const CtaOverlay = loadOnDemand(async () => (await import('./CtaOverlay')).CtaOverlay);

export interface Interruption {
  media: MediaObject;
  /** The title of the call to action. */
  by: MediaObject;
}

/** Lives as long as the screen: its player is gone while the viewer looks at the details of that title. */
export const useInterruption = () => useSynchronizedState<Interruption | undefined>(undefined);

interface Options {
  media: MediaObject | undefined;
  interruption: ReturnType<typeof useInterruption>;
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
  interruption: [{state: interruption, getStateSync: getInterruption}, setInterruption],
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
  // The getter is needed because onReady sets this state and takePosition reads it in the same
  // call, before a render.
  const [{state: ctaPlaybackRunning, getStateSync: isCtaPlaying}, setCtaPlaying] =
    useSynchronizedState(false);
  const history = useRef<{dismissed?: CtaRange | undefined; position: number; isWindingBack: boolean}>({
    position: 0,
    isWindingBack: false,
  });

  // The dismissal is kept while the offered title plays: its positions say nothing about the media
  // that was interrupted.
  const forgetDismissed = () => {
    if (!isCtaPlaying()) history.current.dismissed = undefined;
  };
  const takePosition = (position: number) => {
    history.current.position = position;
    const {dismissed} = history.current;
    setShown(isCtaPlaying() || bingeActive ? undefined : findCtaRange(ranges, position, {shown, dismissed}));
  };
  // With nothing shown the earlier dismissal stays, so a second call does not wipe it out.
  const dismiss = useFunction(() => {
    history.current.dismissed = shown ?? history.current.dismissed;
    setShown(undefined);
  });

  const start = (source: MediaObject, bookmarkHandling: BookmarkHandling) =>
    startPlayback({source, contentLocation, bookmarkHandling, refreshBookmark: true});

  // The interruption is cleared before the start, so that a stop arriving meanwhile finds none in
  // onStop and does not start the same media twice.
  const startInterruptedMedia = useFunction(() => {
    const interrupted = getInterruption()?.media;
    if (!interrupted)
      return Log.error(
        TAG,
        'Interrupted media is missing - unable to restore the playback after watching CTA',
      );
    setInterruption(undefined);
    void start(interrupted, BookmarkHandling.StartFromBookmark);
  });

  // A second press is ignored while the first is under way. The interruption has to be set before
  // the start, since onReady compares the playing media with it; dismissing the range keeps it in
  // mind for the return.
  const take = useFunction(async ({id}: Cta) => {
    if (isStarting) return;
    setStarting(true);
    try {
      const title = await safeAwait(mw.catalog.getTitleById(id, promptExtra));
      const playing = main.getCurrentMedia();
      setInterruption(playing && {media: playing, by: title});
      dismiss();
      await safeAwait(start(title, BookmarkHandling.StartFromBeginning)).finally(showPlayerOverlay);
    } catch (error) {
      Log.error(TAG, `Failed to fetch title related to CTA with id ${id} - got error`, error);
    }
    setStarting(false);
  });

  // An ad hides the offer and leaves the stored position alone. The comparison must precede
  // takePosition, which overwrites that position: going from 120 to 90 forgets the dismissal, so
  // the range may be offered again.
  const onPosition = ({position = 0, ad}: PositionChange) => {
    if (ad) return setShown(undefined);
    if (position < history.current.position) forgetDismissed();
    takePosition(position);
  };
  const onReady = () => {
    history.current.isWindingBack = false;
    const {media: interrupted, by} = getInterruption() ?? {};
    const playing = main.getCurrentMedia();
    const isCta = !!by?.equals(playing);
    setCtaPlaying(isCta);
    // From the details he may have gone on to something else.
    if (!isCta && !interrupted?.equals(playing)) setInterruption(undefined);
    // Comes after setCtaPlaying, whose value decides whether a range may be shown at all. A
    // missing position counts as 0.
    takePosition(main.getParameters().position ?? 0);
  };
  const onEnd = () => {
    if (isCtaPlaying()) return startInterruptedMedia();
    forgetDismissed();
    setInterruption(undefined);
  };
  const onStop = () => {
    // An interruption leaves the wish, and the next screen stops the player too.
    const isByViewer = !main.wish && navigation?.isFocused();
    if (isByViewer && isCtaPlaying() && getInterruption()) startInterruptedMedia();
  };
  // Covers a release that comes before a position event has reported the earlier position.
  const onWindingStopped = () => {
    if (history.current.isWindingBack) forgetDismissed();
    history.current.isWindingBack = false;
  };

  const hasRanges = ranges.length > 0;
  // The offered title may have no ranges itself, so the interruption and the running flag keep
  // these listeners on; without them its end would not lead back.
  const isInvolved = hasRanges || !!interruption || ctaPlaybackRunning;
  useEventListener(PlayerEvent.PositionChanged, onPosition, main, hasRanges);
  useEventListener(PlayerEvent.Ready, onReady, main, isInvolved);
  useEventListener(PlayerEvent.EndOfContent, onEnd, main, isInvolved);
  useEventListener(PlayerEvent.StopRequested, onStop, main, isInvolved);
  // The latest event before the release counts: a delta of -30 sets the flag, a following 30
  // clears it.
  useEventListener(
    PlayerEvent.Rewinding,
    ({delta}) => (history.current.isWindingBack = delta < 0),
    main,
    hasRanges,
  );
  useEventListener(PlayerEvent.RewindStopped, onWindingStopped, main, hasRanges);

  useChangeEffect(() => bingeActive && dismiss(), [bingeActive]);
  // The player may still hold the previous media when the ranges change. Its position must not
  // choose among the new ranges, so the offer is hidden until the two match.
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
    interruptedMedia: interruption?.media,
    startInterruptedMedia,
  };
}

export type CtaControls = ReturnType<typeof useCtaOverlay>;
