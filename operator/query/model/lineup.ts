/*
 * Tells which stations a run has and what they show around the present. Guides are gathered from
 * all the stations into an index by work, which is kept between calls and shared by viewers, so
 * its callers must not change it.
 */
import {guideReach, hasCatchUp, hour, programmesBetween, type Programme} from '../../catalogue/guide.ts';
import {stationAt} from '../../catalogue/stations.ts';
import type {Viewer} from '../door.ts';

export const isPayPerView = (station: number) => stationAt(station).name === 'Fight Night TV';

/** Its programmes can be watched again, and recorded. */
export const isReplayable = (station: number) => hasCatchUp(station) && !isPayPerView(station);

export const stationsOf = ({run}: Viewer) => Array.from({length: run.settings.stations}, (_, index) => index);

export const guideOf = (station: number, now: number) =>
  programmesBetween(station, now - guideReach, now + guideReach, now);

/**
 * The bound is crude: a ninth key empties the whole map, and later calls rebuild what they need.
 */
const keptIndexes = 8;
const indexes = new Map<string, Map<string, Programme[]>>();

/** The whole guide by the uid of what is shown, made anew once an hour. */
export const showingsByWork = (viewer: Viewer) => {
  // With now at 2.5 hours and 20 stations the key is "2 20". Runs alike in both share an index,
  // whose window is centred on the moment it was built.
  const key = `${Math.floor(viewer.now / hour)} ${viewer.run.settings.stations}`;
  let index = indexes.get(key);
  if (!index) {
    if (indexes.size >= keptIndexes) {
      indexes.clear();
    }
    index = new Map();
    for (const programme of stationsOf(viewer).flatMap(station => guideOf(station, viewer.now))) {
      const showings = index.get(programme.work) ?? [];
      showings.push(programme);
      index.set(programme.work, showings);
    }
    indexes.set(key, index);
  }
  return index;
};
