import type {PlaybackController} from '../PlaybackController';
import type {BlockingStatus} from '../PlayerEvents';
import {PlayerEvent} from '../PlayerEvent';

/** Hides or shows the picture and tells the screens, also when the host's player refused. */
export const applyPCStatus = async (
  controller: PlaybackController,
  status: BlockingStatus,
): Promise<void> => {
  try {
    await controller.setPCBlocked(status.blocked);
  } finally {
    controller.notify(PlayerEvent.BlockedByParentalControl, status);
  }
};
