/*
 * Lays out a wizard step for phones and tablets. The title, Back and the forward button go into
 * the screen's header, which leaves the tracker, the content and the error popup for the body.
 */
import {ErrorPopup} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {ForwardButton} from './ForwardButton';
import {ProgressTracker} from './ProgressTracker';
import type {WizardLayoutProps} from './WizardStep';

/**
 * Listed after the step's mobileHeaderStyle, so this background wins over one set there.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({header: {backgroundColor: settingsScreen.headerBackground}}),
);

export function WizardPiccolo(props: WizardLayoutProps) {
  const {title, currentStep: step, stepIndex, numberOfSteps, onBackPress} = props;
  // A step that leaves these out gets them as true. With canGoBack false only the native back
  // button is hidden: the header's own stays, and pressing it cancels the wizard.
  const {showForwardButton = true, showBackButton = true, canGoBack = true} = step;
  const styles = useStyles(stylesUpdater);
  const tracker = <ProgressTracker currentStep={stepIndex} numberOfSteps={numberOfSteps} />;
  return (
    <ZelvoScreen
      embedded={props.embedded}
      mobileHeaderProps={{
        title,
        rightContent: showForwardButton && (
          <ForwardButton text={step.forwardButtonText} onPress={props.onForwardPress} />
        ),
        showBackButton,
        hideNativeBackButton: !showBackButton || !canGoBack,
        onBackPress,
        style: [step.mobileHeaderStyle, styles.header],
      }}
    >
      {step.showStepper && !step.embedElements && tracker}
      {step.embedElements ? step.renderContent({tracker}) : step.renderContent()}
      <ErrorPopup error={props.error} onClose={props.onErrorPopupClose} />
    </ZelvoScreen>
  );
}
