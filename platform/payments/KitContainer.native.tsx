/**
 * Draws nothing and moves no focus on native platforms.
 */
export const KitContainer = () => null;

export function focusFirstField(): void {}
