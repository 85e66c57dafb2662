/*
 * Puts together the ordered steps of the wizard that creates a profile. All steps render from and
 * write to one draft, so input survives moving between them. Name and birth validate the record on
 * confirmation, configuration submits it through createProfile, and summary follows as a closing
 * page.
 */
import {useTranslation} from 'react-i18next';
import {toEditResult} from '@/components/settings/EditResult';
import type {WizardStep} from '@/components/wizard/WizardStep';
import {isBigScreen} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {WizardNamePage} from '../profileEdit/name/WizardNamePage';
import {validateProfileName, validateYearOfBirth} from '../profileEdit/profileValidation';
import {createProfile} from './ProfileConfiguration';
import {useProfileDraft} from './useProfileDraft';
import {WizardBirthPageContent} from './WizardBirthPageContent';
import {WizardConfigurationPage} from './WizardConfigurationPage';
import {WizardRatingsPageStep} from './WizardRatingsPageStep';
import {WizardSummaryPage} from './WizardSummaryPage';

const tracked = {showStepper: true, embedElements: true};
/**
 * Wraps a validation outcome in a promise, as onConfirm is asynchronous; called without an
 * argument it stands for a step that has nothing to refuse.
 */
const answer = (refusal?: unknown) => Promise.resolve(toEditResult(refusal));

/** Nothing reaches the back office before the last step but the summary is confirmed. */
export function useProfileSteps(pin: string): [WizardStep, ...WizardStep[]] {
  const {t} = useTranslation();
  const draft = useProfileDraft();
  const {record} = draft;

  const name: WizardStep = {
    ...tracked,
    // Names are trimmed before they are stored, so input of blanks alone reaches
    // validateProfileName as ''.
    renderContent: elements => (
      <WizardNamePage
        {...elements}
        name={record.name}
        onNameChanged={text => draft.change({name: text.trim()})}
      />
    ),
    onConfirm: () => answer(validateProfileName(record.name)),
  };
  const birth: WizardStep = {
    ...tracked,
    renderContent: elements => <WizardBirthPageContent {...elements} draft={draft} />,
    // An unset parental control switch counts as off when the year is validated.
    onConfirm: () => answer(validateYearOfBirth(record.yearOfBirth, record.isPCEnabled ?? false)),
  };
  const ratings: WizardStep = {
    ...tracked,
    renderContent: elements => <WizardRatingsPageStep {...elements} draft={draft} />,
    onConfirm: () => answer(),
  };
  const configuration: WizardStep = {
    ...tracked,
    renderContent: elements => <WizardConfigurationPage {...elements} draft={draft} />,
    // The pin sent as the second argument is the one given to the hook, not the new profile's own
    // PIN, which travels inside the record.
    onConfirm: () => createProfile(record, pin),
  };
  // The profile has been submitted by the step before, so there is no way back from here to submit
  // it again.
  const summary: WizardStep = {
    embedElements: isBigScreen,
    title: '',
    showBackButton: false,
    canGoBack: false,
    forwardButtonText: t('common.ok'),
    renderContent: elements => (
      <WizardSummaryPage name={record.name} forwardButton={elements?.forwardButton} />
    ),
    onConfirm: () => answer(),
  };

  const {pcPolicy, supportedPCRatings} = mw.configuration;
  // Parental control decides the middle step. Any policy other than RatingsBased asks for the
  // birth year and gives four steps; RatingsBased gives four with the ratings page when ratings
  // are supported, and three when the list is empty.
  if (pcPolicy.type !== PCType.RatingsBased) return [name, birth, configuration, summary];
  return supportedPCRatings.length ? [name, ratings, configuration, summary] : [name, configuration, summary];
}
