import {isMobile} from '@/foundation/platform';

/** The first tile from which on the viewer sees what else the row's header offers; absent: from any. */
export const defaultHeaderActionsVisibilityThreshold = ({mouseEnabled}: {mouseEnabled: boolean}) =>
  isMobile || mouseEnabled ? undefined : 1;
