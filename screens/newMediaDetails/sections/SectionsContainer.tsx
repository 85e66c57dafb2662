/*
 * Lays the sections out as a vertical strip, slides it by the strip's animated offset and
 * cross-fades the overlays behind it. The wheel, trapped focus and the navigation labels lead to
 * the same `move`, which changes the focused index; the new index then comes back through `strip`
 * and decides which sections are active and which overlay shows. Focus entering or leaving the
 * whole container is reported to the strip, which passes it on to the notifier of the section in
 * view.
 */
import type {ReactNode} from 'react';
import {Animated, StyleSheet} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {useScreenInfo} from '@/components/kit/contexts';
import {PreventDefaultWebScroll} from '@/components/kit/focus';
import {useAnyModalVisible} from '@/components/kit/portals';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import type {NormalizedScrollEvent} from '@/foundation/core/functions';
import {FocusParent} from '@/foundation/focus';
import {
  useEffectOnce,
  useFunction,
  useIsScreenFocused,
  useMouseState,
  useScrollHandler,
  useTimestamp,
} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {NavigationLabel} from './NavigationLabel';
import {opacityChangeDuration, scrollByDeltaDelay, sectionOpacityChangeDuration} from './sectionLayout';
import type {SectionNotifier} from './SectionNotifier';
import type {SectionStrip} from './useSectionStrip';

export interface SectionConfig {
  /**
   * Must be unique in the list, since it is the React key of both the section and its overlay.
   */
  id: string;
  /** The translation key of the label that leads here from the section above. */
  label?: string;
  /**
   * Called for sections out of view too, so the content has to learn from the notifier when it is
   * shown.
   */
  renderContent: (notifier: SectionNotifier) => ReactNode;
  /** Dims the picture behind the section. */
  overlay: ReactNode;
}

/**
 * Made once out here, so that a render does not hand the focus parents a new array.
 */
const sideways = [Direction.Left, Direction.Right];

const styles = createStyles({
  container: {...StyleSheet.absoluteFill, overflow: 'hidden'},
  overlay: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
});

/**
 * Turns the wheel into moves of one section, however large the delta is.
 */
function useWheelMoves(move: SectionStrip['move']): void {
  const isCovered = useAnyModalVisible();
  const {isScreenBlurred} = useIsScreenFocused();
  const lastMove = useTimestamp();
  useScrollHandler(
    useFunction(({event, deltaX, deltaY}: NormalizedScrollEvent) => {
      // Sideways scrolling is left alone: a delta of x 30 and y 20 is ignored, while x 20 and y
      // -20 counts as vertical and moves up.
      const isVertical = !event.shiftKey && deltaY !== 0 && Math.abs(deltaY) >= Math.abs(deltaX);
      // One turn of a wheel or trackpad sends many events; without the delay they would run
      // through several sections at once.
      if (!isVertical || isCovered || isScreenBlurred || lastMove.elapsed() < scrollByDeltaDelay) return;
      lastMove.capture();
      move(deltaY > 0 ? Direction.Down : Direction.Up);
    }),
  );
}

/** Dims the picture as the section in view wants it. */
const SectionsOverlay = ({
  sectionsConfigs,
  focusedSectionIndex,
}: {
  sectionsConfigs: readonly SectionConfig[];
  focusedSectionIndex: number;
}) =>
  sectionsConfigs.map(({id, overlay}, index) => (
    <FadingView
      key={id}
      opacity={index === focusedSectionIndex ? 1 : 0}
      duration={opacityChangeDuration}
      style={styles.overlay}
    >
      {overlay}
    </FadingView>
  ));

interface Props {
  sectionsConfigs: readonly SectionConfig[];
  /**
   * Fades the strip alone: the overlays lie outside that fade, and the sections stay mounted.
   */
  sectionsVisible: boolean;
  /**
   * Has to be made with the length of `sectionsConfigs`, as its indexes pick the sections here.
   */
  strip: SectionStrip;
}

/** The sections, each a screen high, of which one is in view. */
export function SectionsContainer({sectionsConfigs, sectionsVisible, strip}: Props) {
  const {focusedIndex, restingIndex, move, reportFocus} = strip;
  // The strip multiplies its index by this same screen height, so a section of another height
  // would come to rest out of place.
  const {height} = useScreenInfo().size;
  const {mouseEnabled} = useMouseState();
  useWheelMoves(move);
  // A mouse leaves no focus behind: for it the section in view is always entered.
  useEffectOnce(() => {
    if (mouseEnabled) reportFocus(true);
  });
  // With a mouse this is false, and spreading false adds no props.
  const focusEvents = !mouseEnabled && {
    onFocusEnter: () => reportFocus(true),
    onFocusEscape: () => reportFocus(false),
  };

  const renderSection = ({id, renderContent}: SectionConfig, index: number) => {
    const notifier = strip.getNotifier(index);
    const nextLabel = sectionsConfigs[index + 1]?.label;
    // During a move from 0 to 1 the focused index is 1 and the resting one still 0, so both
    // sections stay active until the focus has been handed over.
    const active = index === focusedIndex || index === restingIndex;
    return (
      <FocusParent
        key={id}
        trapFocus
        holdFocus
        rememberLastFocused
        active={active}
        debugName={`Section ${id}`}
        enterStrategy="byPriority"
        trapExitEdges={sideways}
        onFocusTrapped={move}
        onReady={parent => strip.registerSection(index, parent)}
        style={[{height}, !active && defaultStyles.outOfReach]}
        testID={`section_${id}`}
      >
        {renderContent(notifier)}
        {index > 0 && (
          <NavigationLabel
            type="previous"
            label="common.goBack"
            transitionStateChangeNotifier={notifier}
            onPress={() => move(Direction.Up)}
          />
        )}
        {nextLabel && (
          <NavigationLabel
            type="next"
            label={nextLabel}
            transitionStateChangeNotifier={notifier}
            onPress={() => move(Direction.Down)}
          />
        )}
      </FocusParent>
    );
  };

  // The overlays come before the strip to lie behind it, and outside it so that they fade in place
  // while the sections slide.
  return (
    <FocusParent {...focusEvents} debugName="SectionsContainer" style={styles.container}>
      <PreventDefaultWebScroll />
      <SectionsOverlay sectionsConfigs={sectionsConfigs} focusedSectionIndex={focusedIndex} />
      <FadingView opacity={sectionsVisible ? 1 : 0} duration={sectionOpacityChangeDuration}>
        <Animated.View style={{transform: [{translateY: strip.offset}]}}>
          {sectionsConfigs.map(renderSection)}
        </Animated.View>
      </FadingView>
    </FocusParent>
  );
}
