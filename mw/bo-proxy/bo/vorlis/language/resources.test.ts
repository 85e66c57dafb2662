import {beforeEach, expect, it} from 'vitest';
import {asyncStorage} from '@/foundation/storage';
import {mw} from '@/mw/mw';
import {describeServer, installAdapter} from '../testing/standIns';
import {queryProps} from './queryProps';
import {resources} from './resources';

beforeEach(async () => {
  installAdapter();
  await asyncStorage.clear();
});

it('cuts the property lists to what the server knows', () => {
  describeServer({
    Title: {props: 'name Bookmark IsViewedCompletely', relations: 'Contents'},
    channel: {props: 'Name'},
  });
  // The server's `name` matches `Name`: the comparison ignores case, while the result keeps the
  // spelling of the asking list. `Contents` passes although it is a relation.
  expect(queryProps.props.Title.title).toBe('Name,Bookmark,IsViewedCompletely,Contents');
  expect(queryProps.props.Channel.basic).toBe('');
  // `Name` is a property of `Title`, not a relation, and an empty list counts as one unknown name,
  // so both are false.
  expect([resources.hasRelation('TITLE', 'Name'), resources.hasProperties('Title', '')]).toEqual([
    false,
    false,
  ]);
});

it('knows arguments only from the extensions of actions', () => {
  const Arguments = {Argument: [{Value: 'SeedSeriesNumber'}, {Value: 'Location'}]};
  resources.initialize({
    Resources: {
      Resource: {
        id: 'Series',
        Actions: {Action: {Value: 'Update'}, ActionExtensions: {actionName: 'Record', Arguments}},
      },
    },
  });
  const has = (action: string, argument: string) =>
    resources.isActionArgumentSupported('Series', action, argument);
  // `Location` is offered but is not among the used arguments of `Record`. `Update` comes as a
  // plain action without an extension, so it has no arguments at all.
  expect([
    has('record', 'SeedSeriesNumber'),
    has('Record', 'Location'),
    has('Update', 'SeedChannelId'),
  ]).toEqual([true, false, false]);
  // The failing call throws before the map is replaced, so the earlier description still answers.
  expect(() => resources.initialize({})).toThrow();
  expect(resources.isActionSupported('Series', 'Update')).toBe(true);
});

it.each([
  ['as it was stored', (text: string) => text, true],
  ['not of another vocabulary', (text: string) => text.replace('"Coupon",', ''), false],
  ['not when it is damaged', (text: string) => text.slice(1), false],
])('takes the stored description over %s', async (_, change, isTaken) => {
  const key = `Vorlis_${mw.configuration.zvffProfileName}_${mw.configuration.backOfficeCode}-Resources`;
  resources.initializeStorage();
  describeServer({Root: {relations: 'Favorites'}});
  resources.saveStorage();
  // `saveStorage` returns no promise, so the test has to poll until the text has arrived.
  await expect.poll(() => asyncStorage.getVolatileItem(key)).toBeTruthy();
  await asyncStorage.setVolatileItem(key, change((await asyncStorage.getVolatileItem(key)) ?? ''));
  // This description lacks `Favorites`, so a yes further down can only come from the stored one.
  describeServer({Root: {}});
  resources.initializeStorage();
  expect(await resources.loadFromCache()).toBe(isTaken);
  // A stored description that was taken is due for an update at once. A refused one leaves the
  // recent description and its time in place.
  expect([resources.hasRelation('Root', 'Favorites'), resources.shouldUpdate()]).toEqual([isTaken, isTaken]);
});
