import {DateUtils} from '@/foundation/core/dates';
import {isATV, isSTBBrowser, isWebTV} from '@/foundation/platform';
import {epgItemHeight} from '@/foundation/ui/constants';
import {mw} from '@/mw/mw';

export const pointsPerHour = 630;
export const pointsPerMillisecond = pointsPerHour / DateUtils.msInHour;

/** How long the focus rests on a tile before the header follows. */
export const dataUpdateDelay = 400;
export const renderedEventsUpdateDelay = isWebTV || isSTBBrowser || isATV ? 400 : 0;
export const chunksUpdateDelay = renderedEventsUpdateDelay;
export const iconUpdateInterval = 60 * DateUtils.msInSec;

/** In chunks. */
export const preloadLengthHorizontal = 2;
export const preloadLengthVertical = 2;
export const cacheSize = 16;

/** From the top of the grid to the focused row. */
export const focusedRowOffset = 1.5 * epgItemHeight;

/** Hours before and after the origin of the grid. */
export const epgLimits = () => ({
  intoPast: DateUtils.hoursInDay * mw.configuration.epgPastRange,
  intoFuture: DateUtils.hoursInDay * mw.configuration.epgFutureRange,
});

export const gridWidth = (): number => (epgLimits().intoPast + epgLimits().intoFuture) * pointsPerHour;

/** Where the origin lies in the grid. */
export const initialXOffset = (): number => epgLimits().intoPast * pointsPerHour;
