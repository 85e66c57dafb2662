/*
 * Turns the mouse events of a view into a hover state, a matching style and calls to the caller.
 * Hover begins with a move event and ends when the pointer leaves; a move that `hasMoved` denies
 * is dropped unless `captureStaticHover` is set. `MouseAwareView` wraps this for a view and can be
 * switched to a plain one.
 */
import {useMemo, type ReactNode, type Ref} from 'react';
import {View, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';
import {returnFalse, returnTrue} from '@/foundation/core/functions';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {useHover} from './useHover';
import {hasMoved, type MouseMoveEvent} from './useMouseFocus';

type Handler<Event = MouseMoveEvent> = ((event: Event) => void) | undefined;

const pointer = {cursor: 'pointer'} as const;

// Else a list that scrolls by dragging would take the click.
const responderProps = isDesktopBrowser
  ? {onStartShouldSetResponder: returnTrue, onResponderTerminationRequest: returnFalse}
  : {};

/** The props of a view that knows whether the pointer is over it. */
export const useMouseAwareProps = (
  onClick?: Handler,
  onHoverChange?: (hovered: boolean) => void,
  onMouseMove?: Handler,
  style?: StyleProp<ViewStyle>,
  hoverStyle?: StyleProp<ViewStyle>,
  cursorPointerOnHover = true,
  captureStaticHover = false,
) => {
  const {hovered, onHoverStateChanged} = useHover();
  // The caller hears of a hover after it has been drawn, not from within the mouse event.
  useChangeEffect(() => onHoverChange?.(hovered), [hovered]);

  const handleMove = useFunction((event: MouseMoveEvent): void => {
    // A call without an event is let through as a move.
    if (!captureStaticHover && event && !hasMoved(event)) return;
    onHoverStateChanged(true);
    onMouseMove?.(event);
  });
  const handleEnter = useFunction((event: MouseMoveEvent): void => onMouseMove?.(event));
  const handleLeave = useFunction((): void => onHoverStateChanged(false));
  const handleClick = useFunction((event: MouseMoveEvent): void => onClick?.(event));

  // Later styles win: `hoverStyle` over `style`, and the pointer cursor over a cursor in either.
  // The array stays the same object until one of its parts changes, so a style object created at
  // each render defeats the memo.
  return {
    style: useMemo(
      () => [style, hovered && hoverStyle, cursorPointerOnHover && pointer],
      [style, hovered, hoverStyle, cursorPointerOnHover],
    ),
    hovered,
    onMouseMove: handleMove,
    onMouseEnter: captureStaticHover ? handleEnter : undefined,
    onMouseLeave: handleLeave,
    onClick: handleClick,
    ...responderProps,
  };
};

type Props = Omit<ViewProps, 'ref' | 'onClick' | 'style'> & {
  ref?: Ref<View> | undefined;
  mouseAware?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  hoverStyle?: StyleProp<ViewStyle>;
  onClick?: Handler;
  onHoverChange?: ((hovered: boolean) => void) | undefined;
  onMouseMove?: Handler;
  cursorPointerOnHover?: boolean | undefined;
  /** Count as hovered also when the view has come under a resting pointer. */
  captureStaticHover?: boolean | undefined;
  children?: ReactNode;
};

const AwareView = ({
  ref,
  onClick,
  onHoverChange,
  onMouseMove,
  style,
  hoverStyle,
  cursorPointerOnHover,
  captureStaticHover,
  ...viewProps
}: Omit<Props, 'mouseAware'>) => {
  // `hovered` is taken out because it is no prop of a view. Options left undefined get the
  // defaults of the hook's parameters, so the pointer cursor is on unless it is turned off.
  const {hovered: _hovered, ...mouseProps} = useMouseAwareProps(
    onClick,
    onHoverChange,
    onMouseMove,
    style,
    hoverStyle,
    cursorPointerOnHover,
    captureStaticHover,
  );
  return <View {...viewProps} {...mouseProps} ref={ref} />;
};

/**
 * Switching `mouseAware` changes the component type at this place, so React mounts the view and
 * its children anew and their state is lost.
 */
export const MouseAwareView = ({mouseAware = true, ...props}: Props) => {
  if (mouseAware) return <AwareView {...props} />;
  // Takes out what belongs to the mouse, the click included; `style` and `ref` still reach the
  // plain view.
  const {
    onClick: _onClick,
    onHoverChange: _onHoverChange,
    onMouseMove: _onMouseMove,
    hoverStyle: _hoverStyle,
    cursorPointerOnHover: _cursor,
    captureStaticHover: _static,
    ...viewProps
  } = props;
  return <View {...viewProps} />;
};
MouseAwareView.displayName = 'MouseAwareView';
