import {expect, it} from 'vitest';
import {MediaType, TitleType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {fake} from '@/testing/fake';
import {getTileTarget} from './getTileTarget';

const media = (type: MediaType, members: object = {}) =>
  fake<MediaObject>({id: 'id', getType: () => type, ...members} as object);
const event = (id: string) => media(MediaType.Event, {id});
const first = event('first');
const second = event('second');
const programme = (events: MediaObject[]) => media(MediaType.Title, {type: TitleType.EPG, events});

it.each([
  ['film', media(MediaType.Title, {type: TitleType.VOD}), {kind: 'details', id: 'id', type: MediaType.Title}],
  ['event', first, {kind: 'details', id: 'first', type: MediaType.Event}],
  ['series', media(MediaType.Series), {kind: 'details', id: 'id', type: MediaType.Series}],
  ['live event', media(MediaType.LiveEvent), {kind: 'details', id: 'id', type: MediaType.LiveEvent}],
  [
    'recording',
    media(MediaType.Recording, {event: first}),
    {kind: 'details', id: 'first', type: MediaType.Event},
  ],
  ['recording without its event', media(MediaType.Recording, {event: undefined}), undefined],
  ['programme with two showings', programme([first, second]), {kind: 'choice', events: [first, second]}],
  ['programme with one', programme([first]), {kind: 'details', id: 'first', type: MediaType.Event}],
  ['programme with none', programme([]), undefined],
  [
    'season',
    media(MediaType.Season, {parentSeriesId: 'series'}),
    {kind: 'details', id: 'series', type: MediaType.Series, seasonId: 'id'},
  ],
  ['season of nothing', media(MediaType.Season, {parentSeriesId: undefined}), undefined],
  ['channel', media(MediaType.Channel), {kind: 'channel', id: 'id'}],
  ['reel', media(MediaType.Reel), undefined],
])('a press on a %s', (_name, item, target) => expect(getTileTarget(item)).toEqual(target));
