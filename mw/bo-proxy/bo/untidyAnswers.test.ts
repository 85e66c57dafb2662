import {AsyncLocalStorage} from 'node:async_hooks';
import {expect, it, vi} from 'vitest';
import {isJsonObject} from '@/foundation/utils/json';
import {dice, type Dice} from '@/operator/catalogue/dice';
import {readings, useScene, type Read} from './testing/readings';

// Back offices hold what people have typed. One odd value may cost the item that holds it, and nothing else: neither
// are other items lost, nor does it come through to who expects a text.
// HISTORIES says how many answers are altered at each back office, SEED which ones.
const {SEED = 'a', HISTORIES = '150'} = process.env;

vi.setConfig({testTimeout: 60_000 + 100 * Number(HISTORIES)});
vi.mock('@/foundation/http/retryPolicies', async importOriginal => ({
  ...(await importOriginal<object>()),
  randomizedRetryPeriod: () => 0,
}));

interface Trial {
  dice: Dice;
  /** Which answer of the operation is altered, counted from 1. */
  at: number;
  received: number;
  /** The item as it was, and what was done to it. */
  item?: string;
  isWholeAnswer?: boolean;
  change?: string;
}

const trials = new AsyncLocalStorage<Trial>();
const oddValues = [undefined, null, '', [], {}, 'x', -1, true, [null]];

function* findItems(json: unknown): Generator<object> {
  const values = Array.isArray(json) || isJsonObject(json) ? Object.values(json) : [];
  // Some lists name their items.
  const isList = Array.isArray(json) || (values.length > 1 && values.every(isJsonObject));
  for (const value of values) {
    if (isList && isJsonObject(value)) yield value;
    yield* findItems(value);
  }
}

/** In the answer itself or one item of its lists one field is no more what it was. */
function alter(answer: unknown, trial: Trial): void {
  const items = [answer, ...findItems(answer)]
    .filter(isJsonObject)
    .filter(item => Object.keys(item).length > 0);
  if (items.length === 0) return;
  const item = trial.dice.one(items);
  const field = trial.dice.one(Object.keys(item));
  const value = trial.dice.one(oddValues);
  trial.item = JSON.stringify(item);
  trial.isWholeAnswer = item === answer;
  trial.change = `${field}: ${JSON.stringify(value)}`;
  Reflect.set(item, field, value);
}

/**
 * There is no customer without his main profile, no account without a step of its registration, no episodes without
 * the season that they are asked for by, and nothing on air without its channel. The first area of a page is shown.
 * What an account holds goes back as it came.
 */
const needed: Record<string, RegExp> = {
  getAccount: /./,
  getCustomer: /"main":true/,
  getPage: /"hero-banner"|"SwimLanesForHome"/,
  getRegistrationConfiguration: /./,
  search: /"epg-station"/,
  getSeriesEpisodesById: /^{"id":"[^"]+"}$/,
};

/** The item's own, and what is named after it. */
const belongsTo = (item: string, name: string): boolean =>
  item.includes(name) || [...item.matchAll(/"([^"]{4,})"/g)].some(([, text = '']) => name.includes(text));

function watchAnswers(): void {
  const {fetch} = globalThis;
  vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
    const trial = trials.getStore();
    const response = await fetch(...request);
    if (!trial || ++trial.received !== trial.at || !response.ok) return response;
    const {status, headers} = response;
    const text = await response.text();
    if (!/^\s*[[{]/.test(text)) return new Response(text, {status, headers});
    const answer: unknown = JSON.parse(text);
    alter(answer, trial);
    return new Response(JSON.stringify(answer), {status, headers});
  });
}

/** By what the application knows everything that is in an answer, however deep. */
function collectNames(value: unknown, names = new Set<string>(), seen = new Set<unknown>()): Set<string> {
  if (typeof value !== 'object' || value === null || seen.has(value)) return names;
  seen.add(value);
  if (value instanceof Map) collectNames([...value.values()], names, seen);
  for (const [key, member] of Object.entries(value)) {
    if (['id', 'slug'].includes(key) && ['string', 'number'].includes(typeof member) && member !== '')
      names.add(String(member));
    else collectNames(member, names, seen);
  }
  return names;
}

/** The members of each class, and what they are. */
function collectTypes(value: unknown, types = new Set<string>(), seen = new Set<unknown>()): Set<string> {
  if (typeof value !== 'object' || value === null || seen.has(value)) return types;
  seen.add(value);
  const isRecord = !Array.isArray(value) && !(value instanceof Map);
  for (const [key, member] of value instanceof Map ? value : Object.entries(value)) {
    // Who reads these looks at what they are.
    if (key === 'customProperties') continue;
    const name = `${value.constructor.name}.${key}`;
    if (isRecord && member !== undefined)
      types.add(name).add(`${name}=${member === null ? 'null' : typeof member}`);
    collectTypes(member, types, seen);
  }
  return types;
}

const enter = useScene();

it.each(['rest', 'query'] as const)(
  'an odd value in an answer of the %s back office costs one item',
  async backOffice => {
    const scene = await enter(backOffice);
    watchAnswers();
    const whole = new Map<string, {names: Set<string>; types: Set<string>; answers: number}>();
    const operations = Object.entries<Read>(readings);
    for (const [name, read] of operations) {
      const trial: Trial = {dice: dice(name), at: 0, received: 0};
      const result = await trials.run(trial, () => read(scene)).catch(() => undefined);
      if (result === undefined) continue;
      whole.set(name, {names: collectNames(result), types: collectTypes(result), answers: trial.received});
    }
    const chooser = dice(`${SEED} ${backOffice}`);
    const wrong: string[] = [];
    for (let number = 0; number < Number(HISTORIES); number += 1) {
      const [name, read] = chooser.one(operations);
      const known = whole.get(name);
      if (!known?.answers) continue;
      const {names, types, answers} = known;
      const trial: Trial = {dice: chooser, at: chooser.whole(1, answers), received: 0};
      const result = await trials.run(trial, () => read(scene)).catch(() => undefined);
      const {item, change, isWholeAnswer} = trial;
      if (item === undefined || needed[name]?.test(item)) continue;
      const tell = (fault: string, what: readonly string[]) =>
        what.length > 0 &&
        wrong.push(
          `${number} ${name} ${fault} ${what.slice(0, 5).join()} with ${change} in ${item.slice(0, 200)}`,
        );
      tell(
        'hands on',
        [...collectTypes(result)].filter(type => !types.has(type) && types.has(type.replace(/=.*/, ''))),
      );
      if (isWholeAnswer) continue;
      const told = collectNames(result);
      const missing = [...names].filter(id => !told.has(id) && !belongsTo(item, id));
      // What is on air changes by itself.
      const still = missing.length > 0 ? collectNames(await read(scene)) : new Set<string>();
      tell(
        'loses',
        missing.filter(id => still.has(id)),
      );
    }
    expect(wrong).toEqual([]);
  },
);
