/*
 * Holds the JSON schema against the code: its stated defaults must equal the built-in ones, it
 * must accept the merged configuration and refuse wrong values, and it must know the paths that
 * the accessors read. The helpers walk the schema's nested `properties`, while Ajv does the
 * validating.
 */
import Ajv from 'ajv/dist/2019';
import {describe, expect, it} from 'vitest';
import {baseConfig} from '@/packages/brand/current';
import {defaults} from './defaults';
import {localConfig} from './localConfig';
import {plainAccessors} from './plainAccessors';
import {platformAccessors} from './platformAccessors';
import schema from './schema.json';
import {ZvffLoader} from './zvff';

type Node = {type?: string | string[]; default?: unknown; properties?: Record<string, Node>; $ref?: string};

/**
 * Without `allErrors` validation would stop at the first missing key, and the comparison with all
 * three would fail.
 */
const validate = new Ajv({strict: false, allErrors: true}).compile(schema);
const environment = {BOURL: 'https://bo.example', BOType: 'CRV8', SSOType: 'Ostreva'};
const root: Node = schema;

/**
 * 'UI.HelpURL' leads through `properties.UI` to its `properties.HelpURL`; an unknown member gives
 * undefined.
 */
const at = (path: string): Node | undefined =>
  path.split('.').reduce<Node | undefined>((node, member) => node?.properties?.[member], root);

/** The defaults that the schema states, as one tree. */
const statedDefaults = (node: Node): unknown => {
  // A default stands for the whole node, so those further down are not looked at.
  if ('default' in node) return node.default;
  const members = Object.entries(node.properties ?? {}).map(([name, member]) => [
    name,
    statedDefaults(member),
  ]);
  const stated = members.filter(([, value]) => value !== undefined);
  // A node without stated defaults is left out, as keys like BOURL are absent from the built-in
  // defaults too.
  return stated.length > 0 ? Object.fromEntries(stated) : undefined;
};

describe('the schema of the configuration', () => {
  it('states the defaults that the application carries', () => {
    expect(statedDefaults(root)).toEqual(defaults);
  });

  it('accepts what the build merges, once a layer names the back office', () => {
    const loader = new ZvffLoader();
    loader.applyConfig(localConfig);
    loader.applyConfig(baseConfig.Profiles.kavrintv.BackOffices.Prod);
    expect(validate(loader.getConfig())).toBe(false);
    // Before the last layer exactly BOURL, BOType and SSOType are missing, in this order.
    expect(validate.errors?.map(({params}) => params.missingProperty)).toEqual(Object.keys(environment));
    loader.applyConfig({Environment: environment});
    // On failure the value is the list of errors, which the test's message then shows.
    expect(validate(loader.getConfig()) || validate.errors).toBe(true);
  });

  it.each([
    [{UI: {HelpURL: 5}}],
    // A record replaces the built-in one whole.
    [{UI: {SwimlaneEventsLimit: {Limit: 20}}}],
    [{Environment: {...environment, BOType: 'CRV9'}}],
    [{Playback: {PlaybackRewindSkips: []}}],
    [{PVR: {RecordingsRefreshIntervalJitterPercentage: 51}}],
    [{Search: {SearchTabs: ['radio']}}],
    [{ParentalControl: {SupportedPCRatings: [{authority: 'MPAA'}]}}],
    [{Youbora: {CustomDimensions: [{dimension: 1, parameter: 'shoe-size'}]}}],
    [{Playback: {LimitPlaybackQuality: {platformMapping: [{platform: 'web', maxResolution: 720}]}}}],
  ])('refuses %j', layer => {
    // The complete environment keeps a missing key from being the reason for the refusal.
    expect(validate({Environment: environment, ...layer})).toBe(false);
  });

  it('knows every key that an accessor reads', () => {
    const paths = [
      ...Object.values(plainAccessors),
      ...Object.values(platformAccessors).map(([, path]) => path),
    ];
    expect(paths.filter(path => !at(path))).toEqual([]);
  });
});
