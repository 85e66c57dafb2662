/*
 * Lets a remote control scroll content that may have nothing to focus. On big screens invisible
 * holders are spread over the content, and focusing holder n scrolls to n steps. The lengths of
 * view and content arrive in separate events and are kept in refs; either event recomputes the
 * count of holders, and `useScrollViewChunksLayout` gives their places. Other devices get a plain
 * ScrollView around one focusable element.
 */
import {useEffect, useRef} from 'react';
import {ScrollView, type LayoutChangeEvent, type ScrollViewProps} from 'react-native';
import {
  FocusParent,
  Interactive,
  MouseAwareView,
  useFocusParent,
  ZelvoInteractiveController,
} from '@/components/kit/focus';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {useFunction, useScrollViewChunksLayout} from '@/foundation/hooks';
import {isBigScreen, isDesktopBrowser, isWebOS} from '@/foundation/platform';

export const defaultScrollStep = 100;
const holderSize = 10;

const styles = createStyles({
  // As high as the content, unless there is less room.
  frame: {flexGrow: 1, flexShrink: 1, overflow: 'hidden'},
  holder: {...defaultStyles.noOutline, position: 'absolute'},
});

interface Props extends ScrollViewProps {
  scrollStep?: number | undefined;
  onFocusHoldersCount?: ((count: number) => void) | undefined;
  /** Take the focus as soon as there is something to scroll. */
  focusWhenReady?: boolean | undefined;
}

/** Invisible places on the content take the focus: whoever moves it on scrolls the view. */
function FocusableScrollViewGrosso({
  scrollStep = defaultScrollStep,
  onFocusHoldersCount,
  focusWhenReady = false,
  horizontal = false,
  onLayout,
  onContentSizeChange,
  children,
  ...scrollViewProps
}: Props) {
  const view = useRef<ScrollView>(null);
  // Either length may be known first, so `update` has to cope with the other still being 0.
  const viewLength = useRef(0);
  const contentLength = useRef(0);
  /** The focus comes back to where the user has read to. */
  const isReturning = useRef(false);
  const [onReady, focus] = useFocusParent();
  const {chunksLayout, updateContentSize, updateChunksCount} = useScrollViewChunksLayout(horizontal ?? false);

  const update = () => {
    // Before the view is measured, all of the content would count as overflow.
    const overflow = viewLength.current > 0 ? contentLength.current - viewLength.current : 0;
    // One holder for the start and one for each step begun. Content of 450 in a view of 200
    // overflows by 250; at a step of 100 that makes 3 + 1 = 4 holders, the last one asking for
    // 300, so the end is reached. Content that fits gets none.
    updateChunksCount(overflow > 0 ? Math.ceil(overflow / scrollStep) + 1 : 0);
  };
  const handleLayout = (event: LayoutChangeEvent) => {
    const {width, height} = event.nativeEvent.layout;
    viewLength.current = horizontal ? width : height;
    update();
    onLayout?.(event);
  };
  const handleContentSize = (width: number, height: number) => {
    contentLength.current = horizontal ? width : height;
    updateContentSize({width, height});
    update();
    onContentSizeChange?.(width, height);
  };
  // Desktop browsers may scroll the view directly, so they get no holders and the count reported
  // is 0.
  const holders = isDesktopBrowser ? [] : chunksLayout;
  const reportHolders = useFunction((count: number) => {
    if (count > 0 && focusWhenReady) focus();
    onFocusHoldersCount?.(count);
  });
  // Runs once the holders are drawn, because `focus` needs one to land on. Holders that merely
  // change places are not reported.
  useEffect(() => reportHolders(holders.length), [holders.length, reportHolders]);

  const scrollTo = (index: number) => {
    // The first focus after an escape goes to the remembered holder, and the view still stands
    // where it was left. Scrolling is skipped that one time.
    if (!isReturning.current) {
      const offset = index * scrollStep;
      view.current?.scrollTo({...(horizontal ? {x: offset} : {y: offset}), animated: true});
    }
    isReturning.current = false;
  };
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <FocusParent
        rememberLastFocused
        onReady={onReady}
        onFocusEscape={() => {
          isReturning.current = true;
        }}
        style={styles.frame}
      >
        <ScrollView
          {...scrollViewProps}
          ref={view}
          horizontal={horizontal}
          scrollEnabled={isDesktopBrowser}
          onLayout={handleLayout}
          onContentSizeChange={handleContentSize}
        >
          <MouseAwareView
            mouseAware={isWebOS}
            onHoverChange={hovered => {
              // With the focus in here, the arrow keys that follow a hover scroll this text.
              if (hovered) focus();
            }}
          >
            {children}
            {holders.map(({x, y, width, height}, index) => (
              <Interactive
                key={horizontal ? x : y}
                ignoreMouseEvents
                scrollOnFocus={false}
                activeOpacity={1}
                onFocus={() => scrollTo(index)}
                style={[
                  styles.holder,
                  horizontal
                    ? {start: x, top: 0, width: holderSize, height}
                    : {top: y, start: 0, height: holderSize, width},
                ]}
                testID={`focus_holder_${index}`}
              />
            ))}
          </MouseAwareView>
        </ScrollView>
      </FocusParent>
    </ZelvoInteractiveController>
  );
}

/**
 * The three props of the big-screen variant are taken out so that they do not reach the ScrollView
 * with the rest; the holder count is not reported here.
 */
function FocusableScrollViewPiccolo({
  scrollStep: _step,
  onFocusHoldersCount: _onCount,
  focusWhenReady: _focus,
  children,
  ...scrollViewProps
}: Props) {
  return (
    <ScrollView {...scrollViewProps}>
      <Interactive activeOpacity={1}>{children}</Interactive>
    </ScrollView>
  );
}

/** A view whose content the remote control scrolls. */
const FocusableScrollView = isBigScreen ? FocusableScrollViewGrosso : FocusableScrollViewPiccolo;
export default FocusableScrollView;
