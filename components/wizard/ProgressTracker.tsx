/*
 * Draws a circle for each step and joins neighbours by a line, with no state of its own. A line
 * consists of two halves, one belonging to the circle on either side, so it can change its colour
 * midway. The styles are looked up by names composed with the state, which ties the keys of the
 * style sheet to the names of the props.
 */
import {Fragment} from 'react';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;
const {height} = dimensions.progressTracker;

/**
 * The children of the row are aligned at its top. A separator half as high as a circle therefore
 * has its bottom border at the middle of the circle; centring the children would move the line off
 * it.
 */
const stylesUpdater = new StylesUpdater(({progressTracker: {step}}) =>
  createStyles({
    row: {flexDirection: 'row', justifyContent: 'center', height: height + margins.small},
    circle: {width: height, height, borderRadius: 50, alignItems: 'center', justifyContent: 'center'},
    separator: {width: isMobile ? margins.small : 18, height: height / 2, borderBottomWidth: 2},
    stepVisited: {backgroundColor: step.visited.background},
    stepNotVisited: {backgroundColor: step.notVisited.background},
    separatorVisited: {borderBottomColor: step.visited.background},
    separatorNotVisited: {borderBottomColor: step.notVisited.background},
    labelVisited: {color: step.visited.label},
    labelNotVisited: {color: step.notVisited.label},
  }),
);

interface Props {
  /** Counted from 0. */
  currentStep: number;
  /**
   * With 1 there is a circle without separators, with 0 just the empty row.
   */
  numberOfSteps: number;
  textType?: TextType | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * This and the styles below come after the built-in ones for the same state and override them.
   * They are found by their composed names, so a renamed prop needs the lookup changed as well.
   */
  stepVisitedStyle?: StyleProp<ViewStyle>;
  stepNotVisitedStyle?: StyleProp<ViewStyle>;
  separatorVisitedStyle?: StyleProp<ViewStyle>;
  separatorNotVisitedStyle?: StyleProp<ViewStyle>;
  labelVisitedStyle?: StyleProp<TextStyle>;
  labelNotVisitedStyle?: StyleProp<TextStyle>;
}

/** A row of numbered circles, filled up to the current step. */
export function ProgressTracker(props: Props) {
  const {currentStep, numberOfSteps, textType = TextType.ProgressTracker} = props;
  const styles = useStyles(stylesUpdater);
  return (
    <View testID="progress_tracker" style={[styles.row, props.containerStyle]}>
      {Array.from({length: numberOfSteps}, (_, index) => {
        // The current step counts as visited: with currentStep 1 of 3, circles 1 and 2 are filled
        // and circle 3 is not.
        const state = index <= currentStep ? 'Visited' : 'NotVisited';
        const number = index + 1;
        // Used on both sides of the circle, except before the first and after the last. In the
        // same example the line from 2 to 3 is half visited, half not.
        const separator = (
          <View style={[styles.separator, styles[`separator${state}`], props[`separator${state}Style`]]} />
        );
        return (
          <Fragment key={number}>
            {number > 1 && separator}
            <View
              testID={index === currentStep ? `step_${number}_of_${numberOfSteps}` : undefined}
              style={[styles.circle, styles[`step${state}`], props[`step${state}Style`]]}
            >
              <ZelvoText textType={textType} style={[styles[`label${state}`], props[`label${state}Style`]]}>
                {number}
              </ZelvoText>
            </View>
            {number < numberOfSteps && separator}
          </Fragment>
        );
      })}
    </View>
  );
}
