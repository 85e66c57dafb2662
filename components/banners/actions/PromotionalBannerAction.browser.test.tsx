/*
 * Checks which playback actions a hero banner offers for a programme, depending on whether it is
 * on now, has TSTV and is on an entitled channel. Each case is run for a banner with one item and
 * for one with two.
 */
import {expect, it} from 'vitest';
import {EventObject} from '@/mw/model/media/EventObject';
import {installMw} from '@/testing/installMw';
import {PromotionalBannerMode} from '../PromotionalBannerMode';
import {getPromotionalBannerDetailsActions, PromotionalBannerAction} from './PromotionalBannerAction';

const {RestartEventPlayback: restart, StartEventPlayback: start} = PromotionalBannerAction;

// With everything available a single item offers start and restart, in that order, while the strip
// keeps only restart.
it.each([
  {isNow: true, hasTstv: true, entitled: true, alone: [start, restart], inStrip: [restart]},
  {isNow: true, hasTstv: false, entitled: true, alone: [start], inStrip: [start]},
  {isNow: false, hasTstv: true, entitled: true, alone: [restart], inStrip: [restart]},
  {isNow: false, hasTstv: false, entitled: true, alone: [], inStrip: []},
  {isNow: true, hasTstv: true, entitled: false, alone: [], inStrip: []},
])('offers for a programme %j', ({isNow, hasTstv, entitled, alone, inStrip}) => {
  installMw({catalog: {isChannelEntitled: () => entitled}});
  // Own properties take the place of values the programme would otherwise work out itself.
  const media = Object.defineProperties(new EventObject('news', 'News'), {
    isNow: {value: isNow},
    hasTstv: {value: hasTstv},
  });
  // Two pages reach swimlaneDisplayThreshold, so the second result is the one with the tile strip.
  const offered = [1, 2].map(numberOfPages =>
    getPromotionalBannerDetailsActions({media, mode: PromotionalBannerMode.Hero, numberOfPages}),
  );
  expect(offered).toEqual([alone, inStrip]);
});
