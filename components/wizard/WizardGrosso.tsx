/*
 * Lays out a wizard step for big screens, either in a fixed order or, with embedElements, by
 * handing the header, the tracker and the button to the step. It keeps no state and passes presses
 * on to its props. The error popup stands outside the keyed page, so a failure that still moves
 * forward stays on view while the page is replaced.
 */
import {View} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts/stbMenu';
import {FocusParent} from '@/components/kit/focus';
import {ErrorPopup} from '@/components/kit/popups';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import {ForwardButton} from './ForwardButton';
import {Header} from './Header';
import {ProgressTracker} from './ProgressTracker';
import type {WizardLayoutProps} from './WizardStep';

const styles = createStyles({
  page: {flex: 1, paddingTop: dimensions.margins.xxxLarge},
  forward: {alignItems: 'center', marginVertical: dimensions.margins.xxLarge},
  button: {minWidth: dimensions.popup.button.width},
});

export function WizardGrosso(props: WizardLayoutProps) {
  const {title, currentStep: step, stepIndex, numberOfSteps, onBackPress} = props;
  // These elements serve both branches below. An embedding step is given the tracker whatever its
  // showStepper says.
  const header = <Header title={title} />;
  const tracker = <ProgressTracker currentStep={stepIndex} numberOfSteps={numberOfSteps} />;
  // Stays enabled while a step is being confirmed, as useWizard ignores further presses until
  // then. Without a text of the step it shows its default label.
  const forwardButton = (
    <ForwardButton text={step.forwardButtonText} onPress={props.onForwardPress} style={styles.button} />
  );
  return (
    <ZelvoScreen
      embedded={props.embedded}
      style={defaultStyles.flex1}
      menuState={STBMenuState.Hidden}
      onBackButtonPressed={() => {
        onBackPress();
        // Marks the press as handled, even when onBackPress ignores it during a confirmation.
        return true;
      }}
    >
      <FocusParent trapFocus style={defaultStyles.flex1}>
        {/* A new button for every step, which takes the focus. */}
        <View key={stepIndex} style={styles.page}>
          {step.embedElements ? (
            step.renderContent({header, tracker, forwardButton})
          ) : (
            <>
              {header}
              {step.showStepper && tracker}
              {step.renderContent()}
              <FocusParent style={styles.forward}>{forwardButton}</FocusParent>
            </>
          )}
        </View>
        <ErrorPopup error={props.error} onClose={props.onErrorPopupClose} />
      </FocusParent>
    </ZelvoScreen>
  );
}
