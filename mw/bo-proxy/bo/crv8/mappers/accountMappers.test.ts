import {beforeAll, describe, expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {PCType} from '@/mw/parentalControl/PCType';
import {installMw} from '@/testing/installMw';
import {DeviceMapper} from './DeviceMapper';
import {mapUserConsentsToRequestParams} from './mapUserConsentsToRequestParams';
import {MediaMapper} from './MediaMapper';
import {
  fixOrderOfRegistrationSteps,
  RegistrationConfigurationMapper,
} from './RegistrationConfigurationMapper';

beforeAll(() => void installMw({configuration: {pcPolicy: {type: PCType.AgeBased}}}));

it.each([
  [{uid: 'd', name: 'D'}, ['d']],
  [
    [{uid: 'd'}, null, {uid: 'e'}],
    ['d', 'e'],
  ],
  [undefined, []],
  [{}, []],
])('the devices %j', (json, ids) => {
  const devices = DeviceMapper.devicesFromJson(json);
  expect(devices.map(({backOfficeId}) => backOfficeId)).toEqual(ids);
  expect(devices.every(({isCustomerManaged}) => isCustomerManaged)).toBe(true);
});

it('sorts what was begun into films and episodes', () => {
  const watched = (assetType: string, progress: number) =>
    MediaMapper.getMediaWithBookmark({
      assetMetadata: {uid: `${assetType} ${progress}`, assetType, duration: 100},
      progress,
    });
  const media = [
    watched('movie', 5),
    watched('movie', 50),
    watched('episode', 20),
    watched('movie', 90),
    watched('movie', 100),
    watched('epg-station', 50),
  ];
  expect(media.map(({bookmark}) => bookmark)).toEqual([5, 50, 20, 90, 100, 0]);
  expect(MediaMapper.getViewedVodTitles(9, media).map(({id}) => id)).toEqual(['movie 50', 'movie 90']);
  expect(MediaMapper.getViewedVodTitles(1, media)).toHaveLength(1);
  expect(MediaMapper.getViewedSeriesTitles(9, media).map(({id}) => id)).toEqual(['episode 20']);
});

it('sends every consent choice', () => {
  expect(mapUserConsentsToRequestParams({'zelvo-eula': true, 'consent-marketing': false})).toEqual({
    'zelvo-eula': 'accept',
    'consent-marketing': 'reject',
  });
});

describe('the registration', () => {
  const read = (...steps: object[]) =>
    RegistrationConfigurationMapper.fromJson(fixOrderOfRegistrationSteps({steps, emailAsUsername: true}));
  const step = (action: string, id = 'a') => ({
    action,
    subSteps: [{id, fields: [{code: 'email'}]}, {id: 'empty'}],
  });

  it('has one step of each kind, the account first', () => {
    const configuration = read(
      {action: 'select-package'},
      step('create-account', 'first'),
      {action: 'unknown'},
      step('update-account'),
      step('create-account', 'second'),
    );
    expect(configuration.steps).toEqual([
      {action: 'create-account', subSteps: [{id: 'first', fields: [{code: 'email'}]}]},
      {action: 'update-account', subSteps: [{id: 'a', fields: [{code: 'email'}]}]},
      {action: 'select-package'},
    ]);
    expect(configuration).toMatchObject({autoActivationEnabled: false, emailAsUsername: true});
  });

  it.each([
    [[], 'Configuration does not contain any step'],
    [[step('update-account')], 'First step is not a create account step'],
    [[{action: 'create-account', subSteps: []}], 'Step create-account does not have sub steps'],
    [
      [{action: 'external-create-account', externalRegistration: {url: {web: 'x'}}}],
      'External create account step does not have default URL',
    ],
  ])('of %j is misconfigured', (steps, message) => {
    expect(() => read(...steps)).toThrow(
      expect.objectContaining({type: ErrorType.ImproperConfiguration, message}),
    );
  });
});
