import {EventEmitter} from '@/foundation/events';
import {useEventListener, useForceUpdate} from '@/foundation/hooks';

export enum TransitionState {
  Entering = 0,
  Entered = 1,
  Leaving = 2,
  Left = 3,
}

/** Tells the parts of a section of its moves. It remembers, since a poster may come long after its section has. */
export class SectionNotifier extends EventEmitter<Record<TransitionState, void>> {
  isEntered = false;

  announce(...states: TransitionState[]): void {
    for (const state of states) {
      this.isEntered = state === TransitionState.Entered;
      this.notify(state);
    }
  }
}

/** Whether the section is in view and at rest; always, for what belongs to no section. */
export function useIsSectionEntered(notifier: SectionNotifier | undefined): boolean {
  const {forceUpdate} = useForceUpdate();
  useEventListener(TransitionState.Entered, forceUpdate, notifier);
  useEventListener(TransitionState.Leaving, forceUpdate, notifier);
  return notifier?.isEntered ?? true;
}
