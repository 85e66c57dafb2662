/*
 * Lays out the player controls for big screens and decides which button gets the focus. Details,
 * the button for the previous programme and the bottom row are placed absolutely over the picture.
 * The row reports its focus events here, and from them the component keeps two notes: whether the
 * row has been entered since the overlay appeared, and whether the focus is only waiting for pause
 * to appear. When pausing becomes possible, the second note decides whether the focus is claimed
 * for the row again.
 */
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles} from '@/components/kit/styling';
import {FocusManager, useFocusParent, type FocusParentHandle} from '@/foundation/focus';
import {useChangeEffect, useEffectOnce} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {controlsRowHeight, mediaDetailsTop} from './controlsLayout';
import {LiveTVOptions, PlaybackOptions} from './options.grosso';
import {PlaybackControls} from './PlaybackControls';
import type {PlayerControlsViewProps} from './PlayerControlsViewProps';
import {TSTVControls} from './TSTVControls';

const across = {position: 'absolute', width: '100%', pointerEvents: 'box-none'} as const;

const styles = createStyles({
  view: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  details: {...across, top: mediaDetailsTop, height: '45%'},
  previousEvent: {...across, bottom: controlsRowHeight + dimensions.margins.small, alignItems: 'center'},
  bottomRow: {...across, bottom: 0, height: controlsRowHeight, flexDirection: 'row', alignItems: 'center'},
});

export function PlayerControlsViewGrosso({
  renderDetails,
  shouldDisplayPlaybackControls = true,
  focusOnReady = false,
  onReady,
  playbackControlsStyle,
  mediaOverlayVisible = false,
  onFocusStateChanged,
  ...controls
}: PlayerControlsViewProps) {
  const [onRowReady, focusRow] = useFocusParent();
  const [wasEntered, setEntered] = useState(false);
  // A ref, since nothing drawn depends on it and a change needs no new render.
  const waitsForPause = useRef(false);
  // Set while rendering, so that React renders again before the children see the old value. The
  // wasEntered check ends this after one repetition. The next time the overlay shows, the row is
  // entered by priority again.
  if (wasEntered && !mediaOverlayVisible) setEntered(false);

  // The handle always goes to useFocusParent, as focusRow works on it. The caller hears of it only
  // if he is to place the focus himself.
  const handleRowReady = (row: FocusParentHandle) => {
    onRowReady(row);
    if (!focusOnReady) onReady?.(row);
  };
  useEffectOnce(() => {
    if (focusOnReady) focusRow();
  });

  // Pausing is allowed only once the stream runs: until then the focus has had to wait on another button, also when the
  // one that was pressed for another stream has gone. Who has moved himself, or is in a dialog, stays where he is.
  const {pausePlay} = controls.buttonsVisibility.playback;
  // Runs when the focus enters the row and when it moves within it. If restart was pressed and the
  // focus fell to the channel list without pausePlay, this notes true; a move by the user then
  // turns it to false.
  const noteArrival = () => {
    waitsForPause.current = !pausePlay && !FocusManager.getInstance().isUsersChoice();
  };
  useChangeEffect(() => {
    if (!pausePlay || !waitsForPause.current) return;
    // Cleared before the claim, so that one arrival leads to one claim at most.
    waitsForPause.current = false;
    // The strategy is given here because the row's own may be 'topLeft' by now, which would prefer
    // the leading buttons to pause.
    FocusManager.getInstance().claimFirstFocus(() => focusRow({enterStrategy: 'byPriority'}));
  }, [pausePlay]);

  return (
    <FocusParent
      style={styles.view}
      testID="player_controls"
      focusPriority={1}
      enterStrategy="byPriority"
      onFocusEnter={() => onFocusStateChanged?.(true)}
      onFocusEscape={() => onFocusStateChanged?.(false)}
    >
      {renderDetails && (
        <View style={styles.details} testID="player_details">
          {renderDetails()}
        </View>
      )}
      {shouldDisplayPlaybackControls && (
        <ZelvoInteractiveController omitGeometryCaching>
          <FocusParent
            debugName="PlayerControlsView.TSTVControls"
            focusPriority={1}
            style={styles.previousEvent}
          >
            <LtrView>
              <TSTVControls {...controls} />
            </LtrView>
          </FocusParent>
          <FocusParent
            debugName="PlayerControlsView.BottomRow"
            focusPriority={2}
            rememberLastFocused
            enterStrategy={wasEntered ? 'topLeft' : 'byPriority'}
            restoreStrategy="byPriority"
            onReady={handleRowReady}
            onFocusEnter={() => {
              noteArrival();
              // From now on, entering the row starts at its top left, until the overlay is hidden.
              setEntered(true);
            }}
            onInternalFocusUpdate={noteArrival}
            onFocusEscape={() => {
              // Whoever has left the row is not to be fetched back when the stream begins.
              waitsForPause.current = false;
            }}
            style={[styles.bottomRow, playbackControlsStyle]}
          >
            <LiveTVOptions {...controls} />
            <PlaybackControls {...controls} />
            <PlaybackOptions {...controls} />
          </FocusParent>
        </ZelvoInteractiveController>
      )}
    </FocusParent>
  );
}
