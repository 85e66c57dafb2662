/*
 * Supplies the pieces of a verification step: Step is the scrolling column, and the texts, the
 * field and the buttons are put inside it. They share one themed style sheet, which settles the
 * differences between phones, tablets and big screens, so callers pass no widths.
 */
import type {ReactNode} from 'react';
import {ScrollView, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

/**
 * The step grows to the height of the scroll view when its content is short, and beyond it when it
 * is long. That spare room is what the automatic top margin of the buttons uses up to push them to
 * the bottom where the screen is not big.
 */
const stylesUpdater = new StylesUpdater(({button, input}) =>
  createStyles({
    scroll: {flex: 1, alignSelf: 'stretch'},
    step: {
      flexGrow: 1,
      alignItems: 'center',
      gap: margins.xLarge,
      padding: margins.xxLarge,
      ...(isBigScreen
        ? {width: 1000, alignSelf: 'center', justifyContent: 'center'}
        : {paddingTop: margins.xxxxLarge}),
    },
    text: {color: button.primary.text.selected, textAlign: 'center'},
    field: {width: isPhone ? '100%' : isBigScreen ? 710 : 400, gap: margins.small},
    error: {minHeight: 15, color: input.required, textAlign: 'center'},
    buttons: {
      alignSelf: 'stretch',
      alignItems: 'center',
      justifyContent: 'center',
      gap: margins.large,
      ...(isBigScreen ? {flexDirection: 'row'} : {marginTop: 'auto'}),
    },
    button: isBigScreen ? {minWidth: 220} : {width: isPhone ? '100%' : 400},
  }),
);

type Parent = {children: ReactNode};

/** The column of one step of a verification by e-mail. */
export function Step({children}: Parent) {
  const styles = useStyles(stylesUpdater);
  // Applied as margins of the scroll view, not as padding of its content, so scrolled rows stay
  // clear of the insets as well.
  const {top, bottom} = useSafeAreaInsetsFixed();
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={[styles.scroll, {marginTop: top, marginBottom: bottom}]}
        contentContainerStyle={styles.step}
      >
        {children}
      </ScrollView>
    </ZelvoInteractiveController>
  );
}

/**
 * Takes a single string. A title differs in its text type alone; colour and alignment are the
 * same.
 */
export function StepText({isTitle = false, children}: {isTitle?: boolean; children: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoText textType={isTitle ? TextType.Title5 : TextType.Callout} style={styles.text}>
      {children}
    </ZelvoText>
  );
}

/** An input above the line that is kept free for its error. */
export function StepField({error, children}: Parent & {error: string}) {
  // An empty error is drawn as a blank, so its line keeps its height and the pieces below do not
  // move when an error appears.
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.field}>
      {children}
      <ZelvoText textType={TextType.ErrorCode} style={styles.error}>
        {error || ' '}
      </ZelvoText>
    </View>
  );
}

/**
 * Puts the buttons under one focus parent, side by side on big screens and stacked elsewhere.
 */
export function StepButtons({children}: Parent) {
  const styles = useStyles(stylesUpdater);
  return <FocusParent style={styles.buttons}>{children}</FocusParent>;
}

/**
 * The caller's props come last, so a passed style replaces the one here altogether, its width
 * included.
 */
export function StepButton(props: ZelvoButtonProps) {
  const styles = useStyles(stylesUpdater);
  return <ZelvoButton theme={ZelvoButtonTheme.Primary} style={styles.button} {...props} />;
}
