/*
 * Checks where splitTags puts tags and icons, by tile type and for live events. Each row holds the
 * input together with the expected places.
 */
import {expect, it} from 'vitest';
import {IconType} from '@/components/kit/icons/IconType';
import {MediaTileType} from '../MediaTileType';
import {Tags} from '../tags/Tags';
import {splitTags} from './splitTags';

const icons = [{type: IconType.Restart}];
const {Default, Search} = MediaTileType;

// In the third row a remaining tag displaces the icons; in the fourth, a live event sends its tag
// to the description.
it.each([
  {tags: [Tags.now], tileType: Default, poster: [Tags.now], title: [], description: {tags: [], icons}},
  {tags: [Tags.now], tileType: Search, poster: [], title: [Tags.now], description: {tags: [], icons}},
  {
    tags: [Tags.liveBroadcastNow, Tags.new],
    tileType: Default,
    poster: [Tags.liveBroadcastNow],
    title: [],
    description: {tags: [Tags.new], icons: []},
  },
  {
    tags: [Tags.liveBroadcastNow],
    tileType: Default,
    isLiveEvent: true,
    poster: [],
    title: [],
    description: {tags: [Tags.liveBroadcastNow], icons: []},
  },
])('places $tags.0.type, tile $tileType', ({tags, tileType, isLiveEvent = false, ...placed}) => {
  // With the inputs taken out, placed holds just the expected result.
  expect(splitTags({tags, icons}, {tileType, isLiveEvent})).toEqual(placed);
});
