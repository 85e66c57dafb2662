/*
 * Gives tiles and similar boxes one set of props, whether or not they take the focus themselves.
 * `InteractiveContainer` chooses between a real focus target and a view that answers to the mouse
 * alone, and both offer the same kind of handle through `ref`. `TileContainer` adds the measures
 * of a tile and a callback for mounting.
 */
import {useImperativeHandle, useRef, type ReactNode, type Ref} from 'react';
import type {StyleProp, View, ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {toNativeElement} from '@/foundation/focus';
import {useEffectOnce} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {Interactive} from './Interactive';
import type {InteractiveHandle, InteractiveProps} from './interactiveProps';
import {MouseAwareView} from './MouseAwareView';

export type ContainerProps = Pick<
  InteractiveProps,
  'onFocus' | 'scrollOnFocus' | 'onFocusStateChanged' | 'onPress' | 'testID' | 'focusPriority'
> & {
  ref?: Ref<InteractiveHandle | null> | undefined;
  style?: StyleProp<ViewStyle>;
  focusable?: boolean | undefined;
  /**
   * Reaches the caller from the mouse-only view; the focusable variant doesn't pass it on.
   */
  onHoverStateChanged?: ((hovered: boolean) => void) | undefined;
  children?: ReactNode;
};

const HoverContainer = ({ref, style, testID, onPress, onHoverStateChanged, children}: ContainerProps) => {
  const view = useRef<View>(null);
  // The view can't take the focus, but callers needn't tell the variants apart: `forceFocus`
  // resolves with a failure and doesn't throw.
  useImperativeHandle<InteractiveHandle | null, InteractiveHandle | null>(
    ref,
    () => ({
      debugName: testID || 'MouseAwareView',
      // Read on access, since the handle is rebuilt just when `testID` changes.
      get nativeElement() {
        return toNativeElement(view.current);
      },
      highlightAsNext: doNothing,
      forceFocus: () => Promise.resolve({success: false}),
    }),
    [testID],
  );
  // `onPress` is called without the click event, and without an `onPress` the view gets no click
  // handler.
  return (
    <MouseAwareView
      ref={view}
      style={style}
      testID={testID}
      onClick={onPress && (() => onPress())}
      onHoverChange={onHoverStateChanged}
    >
      {children}
    </MouseAwareView>
  );
};

/** A focus target, or a view for the mouse alone where something else has the focus in its stead. */
export const InteractiveContainer = ({focusable = false, onHoverStateChanged, ...props}: ContainerProps) =>
  focusable ? (
    <Interactive {...props} activeOpacity={isBigScreen ? 1 : 6} />
  ) : (
    <HoverContainer {...props} onHoverStateChanged={onHoverStateChanged} />
  );
InteractiveContainer.displayName = 'InteractiveContainer';

const styles = createStyles({
  tile: {
    width: dimensions.tile.width,
    height: dimensions.tile.height,
    marginTop: dimensions.margins.small,
    marginHorizontal: 0,
    borderRadius: isMobile ? RADIUS : 2 * RADIUS,
  },
});

type TileContainerProps = ContainerProps & {
  /** Called once; what it returns runs when the tile goes. */
  onMount?: (() => void | (() => void)) | undefined;
};

/**
 * Focusable unless told otherwise, unlike `InteractiveContainer`. The caller's style comes last
 * and can override the tile's measures.
 */
export const TileContainer = ({onMount, style, focusable = true, ...props}: TileContainerProps) => {
  useEffectOnce(() => onMount?.());
  return <InteractiveContainer {...props} focusable={focusable} style={[styles.tile, style]} />;
};
TileContainer.displayName = 'TileContainer';
