import {Error, ErrorType} from '@/foundation/core/errors';
import {compactMap} from '@/foundation/utils';
import {isJsonObject, toArray, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import type {
  RegistrationConfiguration,
  RegistrationField,
  RegistrationStep,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';

const {CreateAccount, ExternalCreateAccount, UpdateAccount, SelectPackage} = RegistrationStepAction;

/** The steps that the application knows, in its own order; those in one list stand for each other. */
const orderedActions: readonly (readonly unknown[])[] = [
  [CreateAccount, ExternalCreateAccount],
  [UpdateAccount],
  [SelectPackage],
];

const misconfigured = (message: string): Error => new Error(ErrorType.ImproperConfiguration, message);

/** Keeps one step of each kind, in the application's order. */
export function fixOrderOfRegistrationSteps(json: unknown): JsonObject {
  const configuration = toObject(json);
  const steps = toArray(configuration['steps']);
  return {
    ...configuration,
    steps: compactMap(orderedActions, actions =>
      steps.find(step => actions.includes(toObject(step)['action'])),
    ),
  };
}

// The sign-up screens read what a field holds; the mapper hands it on as it came.
const isField = (json: unknown): json is RegistrationField => isJsonObject(json);

export const RegistrationConfigurationMapper = {
  fromJson(json: unknown): RegistrationConfiguration {
    const {steps, autoActivationEnabled, emailAsUsername} = toObject(json);
    const known = compactMap(toArray(steps), RegistrationConfigurationMapper.parseStep);
    const [first] = known;
    if (!first) throw misconfigured('Configuration does not contain any step');
    if (first.action !== CreateAccount && first.action !== ExternalCreateAccount) {
      throw misconfigured('First step is not a create account step');
    }
    return {
      steps: known,
      autoActivationEnabled: autoActivationEnabled === true,
      emailAsUsername: emailAsUsername === true,
    };
  },

  parseStep(json: unknown): RegistrationStep | undefined {
    const step = toObject(json);
    switch (step['action']) {
      case CreateAccount:
      case UpdateAccount:
        return RegistrationConfigurationMapper.parseStepWithSubSteps(step);
      case ExternalCreateAccount:
        return RegistrationConfigurationMapper.parseExternalCreateAccountStep(step);
      case SelectPackage:
        return {action: SelectPackage};
      default:
        return undefined;
    }
  },

  /** Sub-steps without fields have nothing to show. */
  parseStepWithSubSteps(step: JsonObject): RegistrationStep {
    const action = toText(step['action']);
    const subSteps = toArray(step['subSteps']);
    if (subSteps.length === 0) throw misconfigured(`Step ${action} does not have sub steps`);
    return {
      action,
      subSteps: subSteps
        .map(toObject)
        .map(({id, fields}) => ({fields: toArray(fields).filter(isField), id: toText(id)}))
        .filter(({fields}) => fields.length > 0),
    };
  },

  parseExternalCreateAccountStep({externalRegistration}: JsonObject): RegistrationStep {
    const {url} = toObject(externalRegistration);
    const addresses = toObject(url);
    const defaultAddress = toText(addresses['default']);
    if (!defaultAddress) throw misconfigured('External create account step does not have default URL');
    const byPlatform = Object.entries(addresses).map(([platform, address]) => [platform, toText(address)]);
    return {
      action: ExternalCreateAccount,
      externalRegistration: {url: {...Object.fromEntries(byPlatform), default: defaultAddress}},
    };
  },
};
