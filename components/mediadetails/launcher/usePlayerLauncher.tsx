/*
 * Takes playback requests and carries each one through its steps until a player opens, the viewer
 * is asked something or the request is dropped. Each request becomes a run, and the newest run is
 * kept in a ref; after a wait, a step compares itself with that ref and stops if it has been
 * overtaken. When the viewer must choose where to start, the run is parked in state, the popup is
 * drawn from it, and the answer resumes at the launch step. The same launcher is also offered as a
 * wrapper for components.
 */
import {useRef, useState, type ComponentType, type ReactNode} from 'react';
import {useCastMedia} from '@/components/chromecast/useCastMedia';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {Log} from '@/foundation/core/log';
import {isChannel, isDownload, isEvent} from '@/foundation/domain';
import {useFunction, useNavigation, useRoute, useSafeAwait} from '@/foundation/hooks';
import {isOnAir} from '@/mw/catalog/endOnAir';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {NamedPlace, StartPlace} from '@/mw/playback/PlaybackParameters';
import {ContinueWatchingPopup} from './ContinueWatchingPopup';
import {getPlayableRecording} from './getPlayableRecording';
import {navigateToMediaPlayer, navigateToZapper} from './navigateToPlayer';
import type {PlaybackLaunchRequest} from './PlaybackLaunchRequest';
import {getStartPosition, toSeconds} from './startPosition';
import {watchPostroll} from './watchPostroll';

const TAG = 'PlayerLauncher';

interface PlayerLauncherOptions {
  /** For the media player itself: its route takes the new media. */
  shouldReplaceMediaPlayer?: boolean | undefined;
}

export interface PlayerLauncher {
  /** Settles once the request has been taken in; the PIN and the resume question follow by themselves. */
  startPlayback: (request: PlaybackLaunchRequest) => Promise<void>;
  /** Whoever starts playback must draw this. */
  renderPlayerLauncherComponent: () => ReactNode;
}

/** One request on its way; every step ends it when a newer one has come meanwhile. */
interface Run {
  request: PlaybackLaunchRequest;
  isCurrent: () => boolean;
}

/** The one way to start playback: post-roll, PIN, start position, then receiver, TV screen or media player. */
export function usePlayerLauncher({
  shouldReplaceMediaPlayer = false,
}: PlayerLauncherOptions = {}): PlayerLauncher {
  const navigation = useNavigation();
  const route = useRoute();
  const {isLocked, unlock} = useLock();
  const castMedia = useCastMedia();
  const safeAwait = useSafeAwait();
  // A ref rather than state, so that steps already under way see a newer run at once and without a
  // render.
  const currentRun = useRef<Run | undefined>(undefined);
  // Keeps the run with the media, so the answer carries on with the request that raised the
  // question.
  const [question, setQuestion] = useState<{run: Run; media: MediaObject} | undefined>(undefined);

  const openPlayer = useFunction(
    ({request}: Run, source: MediaObject | DownloadObject, position?: StartPlace) => {
      const {contentLocation = ContentLocation.Other, fullScreen} = request;
      const replace = shouldReplaceMediaPlayer;
      navigateToMediaPlayer(source, navigation, route, replace, contentLocation, position, fullScreen);
    },
  );

  const launch = async (run: Run, media: MediaObject, position: number | NamedPlace) => {
    // The receiver gets seconds: 'bookmark' becomes the media's bookmark, while 'beginning' and
    // 'live' become 0. If the cast takes the media, nothing opens here.
    if (isChromecastSupported() && castMedia(media, toSeconds(media, position))) return;
    if (!isEvent(media) && !isChannel(media)) return openPlayer(run, media, position);
    if (isEvent(media) && media.isRecorded) {
      const recording = await safeAwait(getPlayableRecording(media));
      // A newer request may have arrived while the recordings were loading.
      if (!run.isCurrent()) return;
      if (recording) return openPlayer(run, recording, position);
      Log.error(TAG, `Failed to find playable recording for event: ${media.id}`);
      // Without a recording, the event can still go to the TV screen if it has hasTstv set or is
      // on air; otherwise the launch ends with the logged error.
      if (!media.hasTstv && !isOnAir(media)) return;
    }
    // Cleared because the TV screen navigation prefers these parameters to the source, and here
    // the source has been chosen.
    navigateToZapper({...run.request, tvScreenParams: undefined}, navigation, route, position);
  };

  // Nothing is awaited that need not be: a screen may leave and start playback in one go.
  const proceed = async (run: Run) => {
    const {source, tvScreenParams} = run.request;
    if (!source) {
      if (tvScreenParams) navigateToZapper(run.request, navigation, route);
      else Log.error(TAG, "Can't start playback - media not defined");
      return;
    }
    // An item that is not locked passes without an await. After a PIN the run is checked again, so
    // a late unlock cannot start an overtaken item.
    if (isLocked(source) && !((await unlock(source)) && run.isCurrent())) return;
    // A download opens without a position, and so without the resume question.
    if (isDownload(source)) return openPlayer(run, source);
    const answer = getStartPosition(source, run.request);
    // Awaiting a plain value would still put the rest off to a later turn, so only a real promise
    // is awaited.
    const position = answer instanceof Promise ? await safeAwait(answer) : answer;
    if (!run.isCurrent()) return;
    if (position === 'ask') setQuestion({run, media: source});
    else await launch(run, source, position);
  };

  const report = (error: unknown) => Log.error(TAG, 'Failed to start playback', error);

  const startPlayback = useFunction(async (request: PlaybackLaunchRequest) => {
    // The wait comes before the run is registered, so a request cancelled here leaves the current
    // run and any open question as they were.
    if (request.waitForPostroll) {
      Log.info(TAG, 'startPlayback: waiting for postroll Ad');
      if (!(await safeAwait(watchPostroll()))) {
        return Log.info(TAG, 'startPlayback: postroll Ad not watched, cancelling startPlayback');
      }
      Log.info(TAG, 'startPlayback: watched postroll Ad, starting playback...');
    }
    // The closure refers to run itself, which is fine because it is called only after the
    // assignment is done.
    const run: Run = {request, isCurrent: () => currentRun.current === run};
    currentRun.current = run;
    // Takes away a question that belongs to an earlier request.
    setQuestion(undefined);
    // Not awaited, so the promise given to the caller does not wait for a PIN; the catch is
    // therefore the only place where a failure gets reported.
    proceed(run).catch(report);
  });

  // The bookmark is read again inside onPositive, so a value that changed while the popup was open
  // is the one used. These launches run outside the main chain and need their own catch.
  const renderPlayerLauncherComponent = () =>
    question && (
      <ContinueWatchingPopup
        visible
        bookmark={question.media.bookmark}
        onClose={() => setQuestion(undefined)}
        onPositive={() => launch(question.run, question.media, question.media.bookmark).catch(report)}
        onNegative={() => launch(question.run, question.media, 'beginning').catch(report)}
      />
    );

  return {startPlayback, renderPlayerLauncherComponent};
}

/** Gives a component what `usePlayerLauncher` answers as inputs. */
export function withPlayerLauncher<Props extends object>(
  Component: ComponentType<Props & PlayerLauncher>,
  options?: PlayerLauncherOptions,
) {
  // The launcher's functions are spread last and replace props of the same name.
  const WithPlayerLauncher = (props: Props) => <Component {...props} {...usePlayerLauncher(options)} />;
  WithPlayerLauncher.displayName = Component.displayName;
  return WithPlayerLauncher;
}
