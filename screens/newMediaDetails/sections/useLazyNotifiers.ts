import {useLazyValue} from '@/foundation/hooks';
import {SectionNotifier, type TransitionState} from './SectionNotifier';

/** A notifier for each section, made when it is first asked for. */
export const useLazyNotifiers = () =>
  useLazyValue(() => {
    const notifiers = new Map<number, SectionNotifier>();
    const acquire = (index: number): SectionNotifier => {
      const notifier = notifiers.get(index) ?? new SectionNotifier();
      notifiers.set(index, notifier);
      return notifier;
    };
    return {
      acquire,
      notify: (index: number, ...states: TransitionState[]) => acquire(index).announce(...states),
    };
  });
