/*
 * Keeps what the server says it supports and answers questions about it by name. An answer goes
 * through `initialize` and `initializeFeatures`, which cut it to the names listed at the top and
 * replace the map and the feature list; `saveStorage` writes both, and `loadFromCache` brings them
 * back. `initializeStorage` must run before either of these two, as `getStorage` throws otherwise.
 * Resources, properties, relations, actions and arguments are kept in lower case and asked for in
 * any case, and whatever is not known counts as unsupported.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {Storage} from '@/foundation/storage';
import {compareArrays} from '@/foundation/utils';
import {toList, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import {mw} from '@/mw/mw';
import {entriesOf, hasList, listOf, textOf} from './answerHelpers';
import {RecordingArguments, RecordingsAction} from './vocabulary';

const TAG = 'Resources';

/**
 * Ids are compared with this list in exactly this spelling. The list is stored along with the
 * description, so adding a name here makes older stored descriptions be refused.
 */
const usedResources = [
  'CAP',
  'CAPInfo',
  'Category',
  'Channel',
  'ChannelList',
  'Content',
  'Coupon',
  'Cpe',
  'Customer',
  'Event',
  'Message',
  'Policy',
  'Product',
  'Profile',
  'Recording',
  'Root',
  'Title',
  'Series',
];

const usedFeatures = ['PhraseSearch'];

/**
 * Only these arguments are remembered. Action and argument names are matched here in their exact
 * spelling, before anything is put in lower case.
 */
const usedArguments = new Map<string, string[]>([
  [RecordingsAction.Record, [RecordingArguments.SeedSeriesNumber]],
  [RecordingsAction.Update, [RecordingArguments.SeedChannelId]],
]);

// All keys are in lower case.
type Names = Record<string, true>;

/**
 * An unsupported action has no entry at all, so there is no false value to handle.
 */
interface ActionEntry {
  isSupported: true;
  supportedParams?: Names;
}

/**
 * A member is missing when the description had no such group. The questions treat that like an
 * empty group and answer false.
 */
interface ResourceEntry {
  props?: Names;
  relations?: Names;
  actions?: Record<string, ActionEntry>;
}

/**
 * The two vocabulary lists are stored with the data so that `loadFromCache` can tell which names
 * the data was cut to.
 */
interface StoredResources {
  resourceMap: Record<string, ResourceEntry>;
  usedResources: string[];
  featuresList: string[];
  usedFeatures: string[];
}

/**
 * Serves relations, actions and arguments as well. Empty texts are dropped, and names that differ
 * only in case become one key: `Name` and `name` give `{name: true}`.
 */
const parseProperties = (members: readonly unknown[]): Names =>
  Object.fromEntries(
    members
      .map(textOf)
      .filter(Boolean)
      .map(name => [name.toLowerCase(), true]),
  );

/**
 * An action counts as supported if it is listed plainly or has an extension. Extensions are read
 * second, so that their entry, which may carry arguments, replaces the plain one of the same name.
 */
function parseActions(resource: JsonObject): Record<string, ActionEntry> {
  const actions: Record<string, ActionEntry> = {};
  for (const name of Object.keys(parseProperties(entriesOf(resource, 'Actions', 'Action')))) {
    actions[name] = {isSupported: true};
  }
  for (const extension of listOf(resource, 'Actions', 'ActionExtensions')) {
    const name = toText(extension['actionName']);
    if (!name) continue;
    const action: ActionEntry = {isSupported: true};
    const used = usedArguments.get(name);
    if (used && hasList(extension, 'Arguments', 'Argument')) {
      // If `Record` offers `SeedSeriesNumber` and `Location`, only `seedseriesnumber` is kept.
      const offered = entriesOf(extension, 'Arguments', 'Argument').map(textOf);
      action.supportedParams = parseProperties(offered.filter(argument => used.includes(argument)));
    }
    actions[name.toLowerCase()] = action;
  }
  return actions;
}

/**
 * Spreading `false` adds nothing, so a group that the description lacks leaves no member behind.
 */
const parseResource = (resource: JsonObject): ResourceEntry => ({
  ...(!!resource['Properties'] && {props: parseProperties(entriesOf(resource, 'Properties', 'Property'))}),
  ...(!!resource['Relations'] && {relations: parseProperties(entriesOf(resource, 'Relations', 'Relation'))}),
  ...(!!resource['Actions'] && {actions: parseActions(resource)}),
});

/**
 * The comparison with `true` matters: a name such as `constructor` finds an inherited function on
 * a plain object and must not count as held.
 */
const holds = (names: Names | undefined, name: string): boolean => names?.[name.toLowerCase()] === true;

/** What the connected server supports, as it describes itself. */
class ServerResources {
  private resources: Record<string, ResourceEntry> = {};
  private featuresList: string[] = [];
  /**
   * Zero means that no description has come from the server yet, or that the current one was read
   * from storage.
   */
  private lastValidationTime = 0;
  private storage: Storage<Partial<StoredResources>> | undefined;

  /**
   * The name holds both the profile and the back office, so descriptions of different pairs do not
   * overwrite each other. `mw.configuration` must be filled before this call.
   */
  initializeStorage(): void {
    const {zvffProfileName, backOfficeCode} = mw.configuration;
    this.storage = new Storage(`Vorlis_${zvffProfileName}_${backOfficeCode}-Resources`);
  }

  getStorage(): Storage<Partial<StoredResources>> {
    if (!this.storage) throw new Error(ErrorType.UnknownError, 'try to use uninitialized storage');
    return this.storage;
  }

  /** Takes only what a version with the same vocabulary has stored. */
  async loadFromCache(): Promise<boolean> {
    // A failed read is handled like an empty storage: the result is false and the current
    // description stays.
    const stored = await this.getStorage().get().catch(doNothing);
    if (!stored?.resourceMap || !Array.isArray(stored.featuresList)) return false;
    // A description cut to another vocabulary may lack names that the server does offer, and would
    // answer no for them.
    if (!compareArrays(toList(stored.usedResources), usedResources)) return false;
    if (!compareArrays(toList(stored.usedFeatures), usedFeatures)) return false;
    this.resources = stored.resourceMap;
    this.featuresList = stored.featuresList;
    // The stored description can be used at once, but the zero makes `shouldUpdate` true, so that
    // a fresh one is still asked for.
    this.lastValidationTime = 0;
    return true;
  }

  initialize(answer: unknown): void {
    Log.debug(TAG, 'initialize resources');
    // The time is set before the check. An answer that throws therefore also counts for
    // `shouldUpdate`, while the previous map stays in use.
    this.lastValidationTime = Date.now();
    if (!hasList(answer, 'Resources', 'Resource')) {
      throw new Error(ErrorType.ParsingError, 'The description lists no resources');
    }
    this.resources = Object.fromEntries(
      listOf(answer, 'Resources', 'Resource')
        .filter(({id}) => usedResources.includes(toText(id)))
        .map(resource => [toText(resource['id']).toLowerCase(), parseResource(resource)]),
    );
  }

  /**
   * Goes through every group under `Features`, whatever its key, and keeps the used names. The
   * validation time is left alone; only `initialize` moves it forward.
   */
  initializeFeatures(answer: unknown): void {
    const {Features} = toObject(toObject(answer)['Root']);
    this.featuresList = Object.values(toObject(Features))
      .flatMap(toList)
      .map(textOf)
      .filter(name => usedFeatures.includes(name));
  }

  /**
   * Does not wait for the write, and a failed write is ignored: the description in memory is still
   * valid without it. A missing storage does throw.
   */
  saveStorage(): void {
    const {resources: resourceMap, featuresList} = this;
    this.getStorage().save({resourceMap, usedResources, featuresList, usedFeatures}).catch(doNothing);
  }

  shouldUpdate(): boolean {
    return Date.now() - this.lastValidationTime > DateUtils.msInHour;
  }

  hasResource(resource: string): boolean {
    return !!this.entry(resource);
  }

  hasRelation(resource: string, relation: string): boolean {
    return holds(this.entry(resource)?.relations, relation);
  }

  /** `names` are separated by commas. */
  hasProperties(resource: string, names: string): boolean {
    // Names are not trimmed, so `Name, Bookmark` asks for a name with a leading space and gives
    // false. An empty text splits into one empty name, which is never known.
    return names.split(',').every(name => this.knows(resource, name));
  }

  /**
   * Order and spelling of the caller are kept: with `name` and `contents` known,
   * `Name,Other,Contents` becomes `Name,Contents`. If nothing is known the result is an empty
   * text.
   */
  removeUnknownProperties(resource: string, names = ''): string {
    return names
      .split(',')
      .filter(name => this.knows(resource, name))
      .join(',');
  }

  /**
   * The order of the candidates is the order of preference; an empty text means that none is
   * supported.
   */
  chooseSupportedProperty(resource: string, candidates: readonly string[]): string {
    return candidates.find(name => this.knows(resource, name)) ?? '';
  }

  chooseSupportedAction(resource: string, candidates: readonly string[]): string {
    return candidates.find(name => this.isActionSupported(resource, name)) ?? '';
  }

  isActionSupported(resource: string, action: string): boolean {
    return this.action(resource, action)?.isSupported === true;
  }

  /**
   * Also false for a supported action whose extension listed no arguments.
   */
  isActionArgumentSupported(resource: string, action: string, argument: string): boolean {
    return holds(this.action(resource, action)?.supportedParams, argument);
  }

  /**
   * Unlike the other questions, this one depends on upper and lower case.
   */
  isFeatureSupported(feature: string): boolean {
    return this.featuresList.includes(feature);
  }

  private entry(resource: string): ResourceEntry | undefined {
    return this.resources[resource.toLowerCase()];
  }

  private action(resource: string, action: string): ActionEntry | undefined {
    return this.entry(resource)?.actions?.[action.toLowerCase()];
  }

  /** Property lists may name relations too. */
  private knows(resource: string, name: string): boolean {
    return holds(this.entry(resource)?.props, name) || this.hasRelation(resource, name);
  }
}

/**
 * The one instance that its importers share, so a new description takes effect for all of them at
 * once.
 */
export const resources = new ServerResources();
