import type {ColorPalette} from '../palette';
import {controls} from './controls';
import {dialogs} from './dialogs';
import {entry} from './entry';
import {guide} from './guide';
import {library} from './library';
import {mediaDetails} from './mediaDetails';
import {payments} from './payments';
import {player} from './player';
import {settings} from './settings';
import {tiles} from './tiles';

/** What the style sheets read: the palette's colours by the part of the screen that they paint. */
export const createBaseColors = (palette: ColorPalette) => ({
  ...controls(palette),
  ...dialogs(palette),
  ...entry(palette),
  ...guide(palette),
  ...library(palette),
  ...mediaDetails(palette),
  ...payments(palette),
  ...player(palette),
  ...settings(palette),
  ...tiles(palette),
});

export type BaseColors = ReturnType<typeof createBaseColors>;
