import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {ErrorPopupData} from '@/components/kit/popups';
import type {EditResult} from '@/components/settings/EditResult';

/** With `moveForward` the wizard shows the failure and goes on all the same. */
export type WizardStepResult = EditResult & {moveForward?: boolean};

/** Phones and tablets get only the tracker: the rest stands in their screen header. */
export interface WizardElements {
  header?: ReactNode;
  tracker?: ReactNode;
  forwardButton?: ReactNode;
}

export interface WizardStep {
  renderContent: (elements?: WizardElements) => ReactNode;
  /** Never rejects. */
  onConfirm: () => Promise<WizardStepResult>;
  title?: string;
  showStepper?: boolean;
  /** The page places the header, the tracker and the forward button itself. */
  embedElements?: boolean;
  forwardButtonText?: string;
  /** False where the steps before must not be repeated: Back then leaves the wizard. */
  canGoBack?: boolean;

  /** All that follows is for phones and tablets. */
  showForwardButton?: boolean;
  showBackButton?: boolean;
  mobileHeaderStyle?: StyleProp<ViewStyle>;
}

/** What the layout of each device class is given. */
export interface WizardLayoutProps {
  title: string;
  currentStep: WizardStep;
  stepIndex: number;
  numberOfSteps: number;
  embedded: boolean | undefined;
  error: ErrorPopupData | undefined;
  onErrorPopupClose: () => void;
  onBackPress: () => void;
  onForwardPress: () => void;
}
