/*
 * Draws a small bubble with a label or a time, optionally with a pointer, a line below and further
 * children. The parent moves it and sets its time through an imperative handle, whose two setters
 * change state inside the bubble, so the parent need not render for it. Until a position is known
 * nothing is drawn, and until there is a label or a time just the empty container is.
 */
import {useImperativeHandle, useState, type ReactNode, type Ref} from 'react';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {getTime} from '@/foundation/dates';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {
  floatingBubbleLineWidth,
  FloatingBubblePlacement,
  FloatingBubbleType,
  FloatingBubbleTypes,
} from './FloatingBubbleTypes';

const {small} = dimensions.margins;

/** The bubble is as wide as its text, somewhere in the middle of this. */
const room = 600;

/**
 * `place` is 600 wide and starts at -300, so its middle lies at 0 and translateX moves the middle
 * of the bubble straight to x: at 120 it spans -180 to 420. The width of the text therefore need
 * not be measured. With `box-none` the empty room at both sides lets touches through. `background`
 * is a plain colour and not a style.
 */
const stylesUpdater = new StylesUpdater(
  ({
    epgScreen: {
      epgGridTimeBarBubble: {background, text},
    },
  }) =>
    createStyles({
      place: {
        position: 'absolute',
        start: -room / 2,
        width: room,
        alignItems: 'center',
        pointerEvents: 'box-none',
      },
      pointer: {position: 'absolute', borderRadius: RADIUS, transform: [{rotate: '45deg'}]},
      line: {position: 'absolute'},
      box: {
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: RADIUS,
        paddingHorizontal: 5,
      },
      text: {color: text},
      background,
    }),
);

export interface FloatingBubbleHandle {
  /**
   * The time is kept but not shown as long as there is a label.
   */
  setTime: (time: Date) => void;
  /** Negative in layouts that run from right to left. */
  setX: (x: number) => void;
}

interface Props {
  ref?: Ref<FloatingBubbleHandle> | undefined;
  /** Without it the bubble shows its time. */
  label?: string | undefined;
  type?: FloatingBubbleType | undefined;
  placement?: FloatingBubblePlacement | undefined;
  /**
   * 0 draws no line; any other height is added to that of the container.
   */
  pointerLineHeight?: number | undefined;
  pointerLineWidth?: number | undefined;
  backgroundColor?: string | undefined;
  textStyle?: StyleProp<TextStyle>;
  selectable?: boolean | undefined;
  /**
   * Read at the first render alone; later moves go through setX. Left out, the bubble stays hidden
   * until setX is called.
   */
  initialPositionX?: number | undefined;
  style?: StyleProp<ViewStyle>;
  /**
   * Stand in the box after the text, and like it appear only with a label or a time.
   */
  children?: ReactNode;
}

/** A text alone in its element: React can change any other no more once the browser has translated the page. */
function Time({time, ...textProps}: ZelvoTextProps & {time: Date}) {
  // Formatted into one string first, so that the element holds a single piece of text.
  const text = getTime(time, useTimeFormat());
  return <ZelvoText {...textProps}>{text}</ZelvoText>;
}

/** A label with a pointer. It is moved and set by its handle, which draws nothing else anew. */
export function FloatingBubble({
  ref,
  label,
  type = FloatingBubbleType.Primary,
  placement = FloatingBubblePlacement.Top,
  pointerLineHeight = 0,
  pointerLineWidth = floatingBubbleLineWidth,
  backgroundColor: givenColor,
  textStyle,
  selectable = false,
  initialPositionX,
  style,
  children,
}: Props) {
  const styles = useStyles(stylesUpdater);
  const [time, setTime] = useState<Date | undefined>(undefined);
  const [x, setX] = useState(initialPositionX);
  // Has to come before the early return: the parent needs the handle to give a hidden bubble its
  // first position. The empty dependency list is enough because React keeps state setters the same
  // for the life of the component.
  useImperativeHandle(ref, () => ({setTime, setX}), []);
  // Compared with undefined because 0 is a valid position.
  if (x === undefined) return null;

  const {boxHeight, pointerSize, height, textType} = FloatingBubbleTypes[type];
  // Pointer, line and box share this colour and so look like one shape.
  const backgroundColor = givenColor ?? styles.background;
  const textProps = {numberOfLines: 1, selectable, textType, style: [styles.text, textStyle]};
  // Moves the box down to the middle of the line: a line of 100 and a box of 20 give a margin of
  // 40. A box taller than the line gets a negative margin, so 10 and 20 give -5.
  const isInMiddleOfLine = type === FloatingBubbleType.Secondary && pointerLineHeight > 0;
  // The line begins where the bubble's own height ends: with a height of 30 and a line of 100 the
  // container is 130 high and the line runs from 30 to 130. The caller's style comes last, so a
  // transform in it would replace the translation, and the bubble would no longer follow setX.
  return (
    <View
      style={[styles.place, {height: height + pointerLineHeight, transform: [{translateX: x}]}, style]}
      testID="timebar_bubble"
    >
      {(label || time) && (
        <>
          {pointerSize > 0 && (
            <View
              style={[
                styles.pointer,
                {backgroundColor, width: pointerSize, height: pointerSize},
                {top: placement === FloatingBubblePlacement.Top ? small : -small},
              ]}
            />
          )}
          {pointerLineHeight > 0 && (
            <View
              style={[
                styles.line,
                {backgroundColor, top: height, height: pointerLineHeight, width: pointerLineWidth},
              ]}
            />
          )}
          <View
            style={[
              styles.box,
              {backgroundColor, height: boxHeight},
              isInMiddleOfLine && {marginTop: Math.floor((pointerLineHeight - boxHeight) / 2)},
            ]}
          >
            {label ? (
              <ZelvoText {...textProps}>{label}</ZelvoText>
            ) : (
              time && <Time {...textProps} time={time} />
            )}
            {children}
          </View>
        </>
      )}
    </View>
  );
}
FloatingBubble.displayName = 'FloatingBubble';
