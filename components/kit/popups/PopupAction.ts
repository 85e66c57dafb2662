/**
 * Names the buttons a popup can have, lists their usual orders and ties each action to a button
 * key. From such a list it also picks the button to be focused first.
 */
export enum PopupAction {
  NEGATIVE = 'NEGATIVE',
  POSITIVE = 'POSITIVE',
  /** Shown only with a label. */
  NEUTRAL = 'NEUTRAL',
}

const {NEGATIVE, POSITIVE} = PopupAction;

export const popupDefaultActions: readonly PopupAction[] = [NEGATIVE, POSITIVE];
export const popupReversedActions: readonly PopupAction[] = [POSITIVE, NEGATIVE];
export const popupPositiveActions: readonly PopupAction[] = [POSITIVE];
export const popupNegativeActions: readonly PopupAction[] = [NEGATIVE];

type PopupButtonKey = 'negative' | 'positive' | 'neutral';

export const popupButtonKeys: Record<PopupAction, PopupButtonKey> = {
  [PopupAction.NEGATIVE]: 'negative',
  [PopupAction.POSITIVE]: 'positive',
  [PopupAction.NEUTRAL]: 'neutral',
};

/** The button that is to have the focus when the popup opens. */
export function getInitialKey(
  actions: readonly PopupAction[],
  focusPositiveAction: boolean,
): PopupButtonKey | undefined {
  // Without buttons there is nothing to focus, even if focusPositiveAction is set.
  if (actions.length === 0) return undefined;
  // For [NEGATIVE, POSITIVE] the flag gives 'positive'; without the flag the first entry decides,
  // here 'negative'.
  if (focusPositiveAction && actions.includes(POSITIVE)) return 'positive';
  return actions[0] === NEGATIVE ? 'negative' : 'positive';
}
