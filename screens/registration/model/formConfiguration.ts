import type {RegistrationConfiguration, RegistrationStep} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';

const {CreateAccount, ExternalCreateAccount, SelectPackage, UpdateAccount} = RegistrationStepAction;

export interface RegistrationFieldInfo {
  /** Of the field's group. */
  name: string;
  required: boolean;
}

export interface StageConfiguration {
  config: RegistrationStep;
  /** By field code, over all sub steps. */
  fields: Record<string, RegistrationFieldInfo>;
}

interface RegistrationConfigurableStage {
  action: RegistrationStepAction.CreateAccount | RegistrationStepAction.UpdateAccount;
  configuration: StageConfiguration;
}

interface SelectPackageRegistrationStage {
  action: RegistrationStepAction.SelectPackage;
}

export type RegistrationStage = RegistrationConfigurableStage | SelectPackageRegistrationStage;

export interface RegistrationFormConfiguration {
  stages: RegistrationStage[];
  emailAsUsername: boolean;
  autoActivationEnabled: boolean;
  externalRegistrationUrl?: string;
}

export const isRegistrationConfigurableStage = (
  stage: RegistrationStage,
): stage is RegistrationConfigurableStage => 'configuration' in stage;

export const isSelectPackageRegistrationStage = (
  stage: RegistrationStage,
): stage is SelectPackageRegistrationStage => stage.action === SelectPackage;

export const getSubSteps = ({config}: StageConfiguration) => config.subSteps ?? [];

const getAction = (step: RegistrationStep | undefined) =>
  ([CreateAccount, ExternalCreateAccount, UpdateAccount, SelectPackage] as const).find(
    (action: string) => action === step?.action,
  );

function toStages(step: RegistrationStep): RegistrationStage[] {
  const action = getAction(step);
  if (action === SelectPackage) return [{action}];
  if (action !== CreateAccount && action !== UpdateAccount) return [];
  const fields = (step.subSteps ?? [])
    .flatMap(subStep => subStep.fields)
    .map(({code, group, required}) => [code, {name: group ?? '', required: required ?? false}] as const);
  return [{action, configuration: {config: step, fields: Object.fromEntries(fields)}}];
}

export function createRegistrationFormConfiguration(
  {steps, emailAsUsername, autoActivationEnabled}: RegistrationConfiguration,
  platform: string | undefined,
): RegistrationFormConfiguration {
  const addresses =
    getAction(steps[0]) === ExternalCreateAccount ? steps[0]?.externalRegistration?.url : undefined;
  const externalRegistrationUrl = (platform && addresses?.[platform]) || addresses?.default;
  return {
    stages: steps.flatMap(toStages),
    emailAsUsername,
    autoActivationEnabled,
    ...(externalRegistrationUrl && {externalRegistrationUrl}),
  };
}
