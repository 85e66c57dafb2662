/*
 * Collects the build's variables and offers them as strings, numbers and booleans. The environment
 * file gives the base, and on the web the hash parameters of the address replace values of the
 * same name. The exported version and switches are computed once, at load, from a shared instance,
 * so a later change of the address does not reach them.
 */
import {Log} from '@/foundation/core/log';
import {getHashQueryParams} from '@/foundation/core/urls';
import {isWeb} from '@/foundation/platform';
import {readEnvironmentFile} from './environmentFile';

export enum KnownVarsValues {
  selectableBO = 'SELECTABLE_BO',
  buildTag = 'BUILD_TAG',
  buildSHA = 'BUILD_SHA',
  buildDate = 'BUILD_DATE',
  jobId = 'CI_JOB_ID',
  pipelineId = 'CI_PIPELINE_ID',
  playerLogLevel = 'PLAYER_LOG_LEVEL',
  BOCode = 'BO_CODE',
  countryCode = 'COUNTRY_CODE',
  selectablePaymentMethod = 'SELECTABLE_PAYMENT_METHOD',
}

export enum TestAutomationVars {
  enableTestingMode = 'ENABLE_TESTING_MODE',
  enableLogsForTesting = 'ENABLE_LOGS_FOR_TESTING',
  deviceIdOverride = 'DEVICE_ID_OVERRIDE',
  deviceNameOverride = 'DEVICE_NAME_OVERRIDE',
  exposeMiddleware = 'EXPOSE_MIDDLEWARE',
  enableFocusReporter = 'ENABLE_FOCUS_REPORTER',
}

export enum DebugFeaturesVars {
  focusManager = 'DEBUG_FEATURE_FOCUS_MANAGER',
  epgFocusDriver = 'DEBUG_FEATURE_EPG_FOCUS_DRIVER',
  focusParent = 'DEBUG_FEATURE_FOCUS_PARENT',
  taFocusReporter = 'DEBUG_FEATURE_TA_FOCUS_REPORTER',
  channelKeys = 'DEBUG_FEATURE_CHANNEL_KEYS',
  menuFocus = 'DEBUG_FEATURE_MENU_FOCUS',
  framerate = 'DEBUG_FEATURE_FRAMERATE',
  mockRegistrationData = 'DEBUG_FEATURE_MOCK_REGISTRATION_DATA',
  deviceOrientation = 'DEBUG_FEATURE_DEVICE_ORIENTATION',
  loadingImage = 'DEBUG_FEATURE_LOADING_IMAGE',
  mockVidaaDeviceInfo = 'DEBUG_FEATURE_MOCK_VIDAA_DEVICE_INFO',
  hideHomeSwimlanes = 'DEBUG_FEATURE_HIDE_HOME_SWIMLANES',
}

/** Every variable by member name; links inside the web application carry them over. */
export const knownVars = {...DebugFeaturesVars, ...TestAutomationVars, ...KnownVarsValues};

/**
 * Null needs its own test because its `typeof` is also `object`.
 */
const isRecord = (value: unknown): value is Record<string, string> =>
  typeof value === 'object' && value !== null;

/** The variables of the build; on the web those of the page's address win. */
export class Environment {
  public readonly values: Record<string, string | null | undefined>;

  /**
   * Both sources are parameters, so a caller can build an instance from its own values. Off the
   * web the default adds nothing.
   */
  public constructor(readFile = readEnvironmentFile, addressValues = isWeb ? getHashQueryParams() : {}) {
    const file = readFile();
    // A missing file only causes a warning; address values and defaults still work.
    if (!isRecord(file)) Log.warn('Environment', 'Missing env.json file in repo root!');
    // The later spread wins even when its value is null or undefined: the file's value is then
    // hidden and the typed getters return their default.
    this.values = {...(isRecord(file) ? file : {}), ...addressValues};
  }

  public get(name: string): string | null | undefined {
    return this.values[name];
  }

  /**
   * Only the text `true`, in any case, gives true, so `1` and `yes` give false. The default covers
   * null and undefined alone: an empty text is false even when the default is true.
   */
  public getBoolean(name: string, defaultValue = false): boolean {
    const value = this.get(name);
    return value == null ? defaultValue : value.toLowerCase() === 'true';
  }

  /**
   * An empty text is a value of its own and does not lead to the default.
   */
  public getString(name: string, defaultValue = ''): string {
    return this.get(name) ?? defaultValue;
  }

  /** NaN for a text that does not begin with a number. */
  public getNumber(name: string, defaultValue = 0): number {
    const value = this.get(name);
    // `parseFloat` reads the leading number and ignores what follows, so `12px` gives 12.
    return value == null ? defaultValue : Number.parseFloat(value);
  }

  /**
   * Built while the class is being evaluated, so the file reader and the platform flag must be
   * ready by then.
   */
  public static readonly instance = new Environment();
}

export const environment = Environment.instance;

export const defaultBuildTag = 'devBuild';
export const appVersion = environment.getString(KnownVarsValues.buildTag, defaultBuildTag);

/**
 * Turns names paired with variables into names paired with booleans: `ENABLE_TESTING_MODE` set to
 * `true` gives `enableTestingMode: true`, and an unset variable gives false. The cast restores the
 * key names, which `Object.fromEntries` loses.
 */
const readSwitches = <Name extends string>(
  variables: Record<Name, string>,
): Readonly<Record<Name, boolean>> =>
  Object.fromEntries(
    Object.entries<string>(variables).map(([name, variable]) => [name, environment.getBoolean(variable)]),
  ) as Record<Name, boolean>;

export const testAutomationFeatures = readSwitches(TestAutomationVars);
export const debugFeatures = readSwitches(DebugFeaturesVars);
