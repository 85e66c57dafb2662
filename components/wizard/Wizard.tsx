import {FocusParent} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import {loadPlace} from '@/components/pages/loadPlace';
import {isBigScreen} from '@/foundation/platform';
import {useWizard, type WizardCourse} from './useWizard';

const Layout = loadPlace(async () =>
  isBigScreen
    ? (await import('./WizardGrosso')).WizardGrosso
    : (await import('./WizardPiccolo')).WizardPiccolo,
);

interface Props extends WizardCourse {
  title: string;
  embedded?: boolean | undefined;
  /** The circles of the tracker, which need not be as many as the steps. */
  numberOfSteps?: number | undefined;
}

/** A screen of several steps, each of which is confirmed before the next. */
export function Wizard({title, embedded, numberOfSteps, ...course}: Props) {
  const wizard = useWizard(course);
  return (
    <FocusParent style={defaultStyles.flex1}>
      <Layout
        {...wizard}
        title={wizard.currentStep.title ?? title}
        embedded={embedded}
        numberOfSteps={numberOfSteps ?? course.steps.length}
      />
    </FocusParent>
  );
}
