import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins, player} = dimensions;

export const defaultIconSize = isBigScreen ? icon.player : icon.medium;

/** Between two buttons; on big screens their circles already hold most of it. */
export const buttonGap = isBigScreen ? margins.small : isTablet ? icon.medium : icon.small;

/** From the top of the controls of big screens to their details. */
export const mediaDetailsTop = '30%';

export const controlsPaddingBottom = margins.xxxLarge;
export const controlsPaddingHorizontal = player.bigScreenPadding.horizontal;

/** Of the row of buttons on big screens. */
export const controlsRowHeight = defaultIconSize + 2 * margins.xLarge;

/** Focus that enters the controls goes to the highest. */
export enum FocusPriority {
  moreInfo = 0,
  channelList = 1,
  subtitles = 2,
  volume = 3,
  record = 4,
  restart = 5,
  pausePlay = 6,
  fastBackwards = 7,
  fastForward = 8,
}
