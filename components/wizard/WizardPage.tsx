/*
 * Puts the rows of a step into a scroll view with the forward button below, and the header, the
 * tracker and top on an upper background. If all three of these are missing, the body is returned
 * in a plain view.
 */
import type {ReactNode} from 'react';
import {ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {DoubleBackground} from '@/components/kit/layout';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {WizardElements} from './WizardStep';

const {margins} = dimensions;

/**
 * Without growth the scroll view is no higher than its rows on big screens, and the button follows
 * them directly. Elsewhere it keeps its default and takes the free height.
 */
const styles = createStyles({
  top: {alignItems: 'center', paddingVertical: margins.large},
  bottom: {flex: 1},
  rows: isBigScreen ? {flexGrow: 0} : {},
  content: {
    width: '100%',
    maxWidth: isBigScreen ? 1200 : 720,
    alignSelf: 'center',
    paddingTop: margins.large,
  },
  forward: {alignItems: 'center', marginVertical: margins.xxLarge},
});

interface Props extends WizardElements {
  /** Under the tracker. */
  top?: ReactNode;
  /**
   * Comes after the page's own content style and can override it.
   */
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A step that places the wizard's elements around its rows; without them it serves in the settings. */
export function WizardPage({header, tracker, top, forwardButton, contentStyle, children}: Props) {
  const content = useExtraBottomPadding(styles.content);
  // The button is outside the scroll view, so it stays in sight however long the rows are.
  const body = (
    <>
      <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.rows}>
        <FocusParent rememberLastFocused style={[content, contentStyle]}>
          {children}
        </FocusParent>
      </ScrollView>
      {forwardButton ? <FocusParent style={styles.forward}>{forwardButton}</FocusParent> : null}
    </>
  );
  // The two branches have different roots, so the rows are mounted anew and lose their state if
  // the first upper element appears later.
  if (!header && !tracker && !top) return <View style={styles.bottom}>{body}</View>;
  return (
    <DoubleBackground
      topStyle={styles.top}
      topChild={
        <>
          {header}
          {tracker}
          {top}
        </>
      }
      bottomStyle={styles.bottom}
      bottomChild={body}
    />
  );
}
