/*
 * Draws a selector as one bar with the text in the middle and two pressable halves laid over it.
 * The halves are positioned absolutely and cover the bar between them, so a touch on the text
 * lands on one of them. Each half holds its arrow at the outer edge and is disabled and dimmed on
 * its own.
 */
import {View} from 'react-native';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {arrowSelector, ArrowButtonType} from './arrowSelector';
import type {ArrowSelectorViewProps} from './ArrowSelectorProps';

const {arrowSize, height} = arrowSelector;
const {margins, maxRadius, opacity} = dimensions;
const defaultWidth = 110;

/**
 * The entry `color` is a plain value among the styles: it lets the icons take the theme's text
 * colour from the same updater.
 */
const stylesUpdater = new StylesUpdater(({arrowSelector: {mobile, text}}) =>
  createStyles({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height,
      borderRadius: maxRadius,
      backgroundColor: mobile.background,
      overflow: 'hidden',
    },
    text: {color: text, textAlign: 'center'},
    half: {
      position: 'absolute',
      width: '50%',
      height: '100%',
      justifyContent: 'center',
      paddingHorizontal: margins.xsmall,
    },
    [ArrowButtonType.Left]: {start: 0, alignItems: 'flex-start'},
    [ArrowButtonType.Right]: {end: 0, alignItems: 'flex-end'},
    disabled: {opacity: opacity.low},
    color: text,
  }),
);

/** For the finger: a tap anywhere on a half steps that way. */
export function ArrowSelectorPiccolo({
  text,
  disabled,
  leftDisabled,
  rightDisabled,
  onLeftPress,
  onRightPress,
  textFieldWidth = defaultWidth,
  style,
}: ArrowSelectorViewProps) {
  const styles = useStyles(stylesUpdater);
  // The absolute halves add no width to the bar, so the room for both arrows and their padding is
  // added to the text. With an arrow size of 20 and a margin of 4, the default gives 110 + 2 * (20
  // + 8) = 166.
  const width = textFieldWidth + 2 * (arrowSize + 2 * margins.xsmall);
  // The type does three jobs below: it is the React key, it names the style that puts the half at
  // the start or the end, and it completes the test ID.
  const halves = [
    {type: ArrowButtonType.Left, icon: IconType.ArrowLeft, isOff: leftDisabled, onPress: onLeftPress},
    {type: ArrowButtonType.Right, icon: IconType.ArrowRight, isOff: rightDisabled, onPress: onRightPress},
  ];
  return (
    <FocusParent style={style}>
      <View style={styles.bar}>
        <ZelvoText
          numberOfLines={1}
          textType={TextType.GuardTime}
          style={[styles.text, {width}, disabled && styles.disabled]}
        >
          {text}
        </ZelvoText>
        {halves.map(({type, icon, isOff, onPress}) => (
          <Interactive
            key={type}
            disabled={isOff}
            onPress={onPress}
            style={[styles.half, styles[type], isOff && styles.disabled]}
            testID={`button_arrow_${type}`}
          >
            <Icon type={icon} size={arrowSize} color={styles.color} />
          </Interactive>
        ))}
      </View>
    </FocusParent>
  );
}
