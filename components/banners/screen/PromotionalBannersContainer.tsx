import {useRef, type ReactNode} from 'react';
import {StyleSheet} from 'react-native';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {useSTBMenu} from '@/components/kit/contexts';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {getOffsets} from '@/components/kit/lists/verticalStack/stackGeometry';
import {useAnyModalVisible} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {useChangeEffect, useIsScreenFocused} from '@/foundation/hooks';
import {isBigScreen, isTV} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {withinBoundaries} from '@/foundation/utils';
import {useLagging} from '../paging/useLagging';
import type {PromotionalBannerEntry} from './useBannerEntries';

const scrollDuration = 400;
const upwards = [Direction.Up];
const noEdges: readonly Direction[] = [];

const styles = createStyles({
  container: {flex: 1, alignSelf: 'stretch', ...(isBigScreen && {overflow: 'hidden'})},
  banner: {position: 'absolute', top: 0, left: 0, right: 0},
  content: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
});

/**
 * Where each banner and the content stand while the item at `focusedIndex` has the focus; the content is the last item.
 * Banners above are scrolled away. Those below wait, unseen, at the top: gliding there, they would cross the content.
 */
function placeItems(heights: readonly number[], focusedIndex: number, visible: boolean) {
  const tops = getOffsets(heights, 0);
  const shownIndex = visible ? withinBoundaries(0, Math.max(0, heights.length - 1), focusedIndex) : -1;
  const scrolled = tops[shownIndex] ?? heights.reduce((total, height) => total + height, 0);
  return {
    shownIndex,
    tops: tops.map(top => Math.min(0, top - scrolled)),
    contentTop: heights[shownIndex] ?? 0,
  };
}

interface Props {
  instances: readonly PromotionalBannerEntry[];
  instancesReady: boolean;
  /** With false all banners are scrolled away. */
  instancesVisible: boolean;
  getInstanceHeight: (instance: PromotionalBannerEntry) => number;
  renderInstance: (instance: PromotionalBannerEntry, index: number) => ReactNode;
  /** The content comes after the banners; -1 while the focus is elsewhere. */
  focusedIndex: number;
  onItemFocus: (index: number) => void;
  onFocusStateChanged: (focused: boolean) => void;
  children?: ReactNode;
}

/** Stacks the banners of a screen over its content: one banner is at the top, and the content right under it. */
export const PromotionalBannersContainer = (props: Props) => {
  const {instances, instancesReady, focusedIndex, onItemFocus, onFocusStateChanged, children} = props;
  const contentIndex = instances.length;
  const {shownIndex, tops, contentTop} = placeItems(
    instances.map(props.getInstanceHeight),
    focusedIndex,
    props.instancesVisible,
  );
  const [onContentReady, focusContent] = useFocusParent();
  // Nothing glides into its first place.
  const duration = useLagging(instancesReady, wasReady => (wasReady ? 0 : scrollDuration))
    ? scrollDuration
    : 0;

  // The focus is known by its item, whose place changes when a banner comes or goes.
  const focusedKey = useRef<string | undefined>(undefined);
  const noteFocus = (key: string | undefined) => {
    focusedKey.current = key;
    onItemFocus(key === 'content' ? contentIndex : instances.findIndex(instance => instance.key === key));
  };
  useChangeEffect(() => noteFocus(focusedKey.current), [instances.map(({key}) => key).join()]);

  const {isScreenFocused} = useIsScreenFocused();
  const isModalVisible = useAnyModalVisible();
  const onFocusEscape = () => {
    // Under a dialog or another screen everything stays as the viewer will expect to find it.
    if (isScreenFocused && !isModalVisible) noteFocus(undefined);
    onFocusStateChanged(false);
  };

  // Items overlap and move, so the way between them is not left to geometry. It leads past what has nothing to focus.
  const moveOn = (from: number, direction: Direction) => {
    const focusable = instances.flatMap(({ref}, index) =>
      ref.current?.hasFocusableChildren() ? [{index, focus: ref.current.focus}] : [],
    );
    if (direction === Direction.Down && from < contentIndex)
      (focusable.find(({index}) => index > from)?.focus ?? focusContent)();
    if (direction !== Direction.Up) return;
    const above = focusable.filter(({index}) => index < from).at(-1);
    if (above) above.focus();
    else menu?.focusMenu();
  };
  const menu = useSTBMenu();
  const getFocusProps = (index: number, key: string) => ({
    trapFocus: isTV,
    trapExitEdges: menu || index > 0 ? noEdges : upwards,
    onFocusTrapped: (direction: Direction) => moveOn(index, direction),
    onFocusEnter: () => noteFocus(key),
  });

  return (
    <FocusParent
      rememberLastFocused
      style={styles.container}
      onFocusEnter={() => onFocusStateChanged(true)}
      onFocusEscape={onFocusEscape}
    >
      {instances.map((instance, index) => (
        <TransitionView
          key={instance.key}
          opacity={Number(instancesReady && index === shownIndex)}
          translateY={tops[index]}
          duration={scrollDuration}
          // Its texts would mix with those that are leaving.
          fadeDelay={index === shownIndex ? duration / 2 : 0}
          pointerEvents={index === shownIndex ? 'auto' : 'none'}
          style={styles.banner}
        >
          <FocusParent {...getFocusProps(index, instance.key)} focusPriority={1}>
            {props.renderInstance(instance, index)}
          </FocusParent>
        </TransitionView>
      ))}
      {children && (
        <TransitionView
          translateY={instancesReady ? contentTop : 0}
          duration={duration}
          style={styles.content}
        >
          <FocusParent
            {...getFocusProps(contentIndex, 'content')}
            onReady={onContentReady}
            style={styles.content}
          >
            {children}
          </FocusParent>
        </TransitionView>
      )}
    </FocusParent>
  );
};
