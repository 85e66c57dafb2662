import {beforeEach, expect, it} from 'vitest';
import {Metadata, SeriesType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {EventObject} from './EventObject';
import {InvalidMedia} from './InvalidMedia';
import {SeriesObject} from './SeriesObject';
import {TitleObject} from './TitleObject';

const installProfile = (currentProfile?: object) =>
  installMw({
    customer: {currentProfile},
    configuration: {
      pcPolicy: {isBlocked: (_profile: unknown, ratings: unknown[]) => ratings.length > 0},
    },
  });

beforeEach(() => void installProfile());

it('is blocked while nobody is there, unless there is nothing to see', () => {
  expect(new TitleObject('1').isBlocked()).toBe(true);
  expect(new InvalidMedia().isBlocked()).toBe(false);
  expect(new SeriesObject('1', '', new Metadata(), SeriesType.Series).isBlocked()).toBe(false);
});

const unrated = {isPCEnabled: true, blockUnratedMovies: true};

it.each([
  [{isPCEnabled: true, blockUnratedMovies: false}, {adult: false, rated: false}, false],
  [{isPCEnabled: true, blockUnratedMovies: false}, {adult: true, rated: false}, true],
  [{isPCEnabled: true, blockUnratedMovies: false}, {adult: false, rated: true}, true],
  [unrated, {adult: false, rated: false}, true],
  [{isPCEnabled: false, protectAdultContent: true}, {adult: true, rated: true}, true],
  [{isPCEnabled: false, protectAdultContent: true}, {adult: false, rated: true}, false],
  [{isPCEnabled: false, protectAdultContent: false}, {adult: true, rated: true}, false],
])('the profile %j sees the title %j blocked: %s', (profile, {adult, rated}, blocked) => {
  installProfile(profile);
  const title = new TitleObject('1');
  title.isAdult = adult;
  if (rated) title.pcRatings = [{authority: 'A', value: 'R', minimumAge: -1}];
  expect(title.isBlocked()).toBe(blocked);
});

it('equals only media of the same kind and id', () => {
  const title = new TitleObject('1', 'One');
  expect(title.equals(new TitleObject('1', 'Another name'))).toBe(true);
  expect(title.equals(new EventObject('1'))).toBe(false);
  expect(title.equals(null)).toBe(false);
  expect(String(title)).toBe('Media(id: "1", name: "One", type: "Title")');
  expect(new InvalidMedia().equals(new InvalidMedia())).toBe(false);
});

it('is partially viewed between its start and its end', () => {
  const title = new TitleObject();
  expect(title.isPartiallyViewed()).toBe(false);
  title.setLocalBookmark(10);
  expect(title.isPartiallyViewed()).toBe(true);
  title.isViewedCompletely = true;
  expect(title.isPartiallyViewed()).toBe(false);
  expect(title.progress).toBe(1);
});
