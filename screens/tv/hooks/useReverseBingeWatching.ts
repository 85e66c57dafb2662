import {useLazyValue} from '@/foundation/hooks';

/** Who goes to the previous programme arrives near its end. */
export const useReverseBingeWatching = () =>
  useLazyValue(() => {
    let isScheduled = false;
    return {
      triggerReverseBingeOnNextTune: () => void (isScheduled = true),
      resetReverseBingeSchedule: () => void (isScheduled = false),
      reverseBingeScheduled: () => isScheduled,
    };
  });
