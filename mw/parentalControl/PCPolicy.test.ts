import {readFileSync} from 'node:fs';
import {afterEach, beforeEach, describe, expect, it} from 'vitest';
import {TitleMapper} from '@/mw/bo-proxy/bo/crv8/mappers/TitleMapper';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {filterPCRatings} from './filterPCRatings';
import {ParentalControlRating} from './ParentalControlRating';
import {createPCPolicy} from './PCPolicy';
import {PCType} from './PCType';

// Without a prototype, so that the stand-in lets absent authorities be asked for.
const profileWith = (pcRatings: Record<string, string>) =>
  fake<Profile>({pcRatings: Object.assign(Object.create(null), pcRatings)});

const rating = (authority: string, value: string, minimumAge = -1) => ({authority, value, minimumAge});

const install = (parentalControlPolicy?: PCType) =>
  installMw({
    configuration: {
      isCrv8: () => false,
      parentalControlPolicy,
      supportedPCAuthorities: ['MPAA', 'TV'],
      supportedPCRatings: [
        new ParentalControlRating({authority: 'MPAA', ratings: ['G', 'PG', 'PG-13', 'R', 'NC-17']}),
        new ParentalControlRating({
          authority: 'TV',
          ratings: ['Y', 'MA'],
          ratingsMap: {MA: ['Y']},
        }),
      ],
    },
  });

describe('by ratings', () => {
  beforeEach(() => void install(PCType.RatingsBased));

  it.each([
    [{MPAA: 'PG-13'}, ['R', 'NC-17']],
    [{MPAA: 'NC-17'}, []],
    [{}, []],
    [{Unknown: 'G'}, []],
  ])('a profile that chose %j is blocked from %j', (pcRatings, blocked) => {
    const policy = createPCPolicy();
    const profile = profileWith(pcRatings);
    const values = ['G', 'PG', 'PG-13', 'R', 'NC-17'];
    expect(values.filter(value => policy.isBlocked(profile, [rating('MPAA', value)]))).toEqual(blocked);
  });

  it('one blocked rating of several is enough, and a configured map wins over the order', () => {
    const profile = profileWith({MPAA: 'PG', TV: 'MA'});
    const {isBlocked} = createPCPolicy();
    expect(isBlocked(profile, [rating('MPAA', 'G'), rating('TV', 'Y')])).toBe(true);
    expect(isBlocked(profile, [rating('MPAA', 'G'), rating('TV', 'MA')])).toBe(false);
    expect(isBlocked(profile, [])).toBe(false);
  });
});

it.each([
  [[], false],
  [[rating('A', 'x', 18), rating('A', 'y', 3)], true],
  [[rating('A', 'y', 3), rating('A', 'x', 18)], false],
  [[rating('A', 'x')], false],
])('by age only the first rating of %j counts', (ratings, blocked) => {
  install();
  const policy = createPCPolicy();
  expect(policy.type).toBe(PCType.AgeBased);
  expect(policy.isBlocked(fake<Profile>({age: 12}), ratings)).toBe(blocked);
});

it('keeps the ratings of configured authorities, in configured order', () => {
  install();
  const ratings = [rating('TV', 'Y'), rating('Other', 'X'), rating('MPAA', 'G'), rating('TV', 'MA')];
  expect(filterPCRatings(ratings).map(({value}) => value)).toEqual(['G', 'Y', 'MA']);
});

describe('with the REST back office, which tells no ages', () => {
  afterEach(() => zvff.resetConfig());

  it.each(['RatingsBased', 'AgeBased', undefined])(
    "the documented configuration locks a child's film, with the policy %s",
    PCPolicy => {
      const example = /```json\n([^`]+)/.exec(readFileSync('docs/operating.md', 'utf8'))?.[1] ?? '';
      const layer = JSON.parse(example);
      zvff.applyConfig({...layer, ParentalControl: {...layer.ParentalControl, PCPolicy}});
      installMw({configuration: new Configuration()});
      const isLocked = (value: string) => {
        const film = TitleMapper.titleFromJson({parentalRatings: [{mediaAuthority: 'MPAA', rating: value}]});
        return createPCPolicy().isBlocked(profileWith({MPAA: 'G'}), film.pcRatings);
      };
      expect(['G', 'R'].map(isLocked)).toEqual([false, true]);
    },
  );
});
