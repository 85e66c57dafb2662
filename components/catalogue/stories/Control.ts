/** How one argument of a story is changed while it is shown. */
export type Control = {description?: string} & (
  | {kind: 'text' | 'boolean' | 'color'}
  | {kind: 'number' | 'range'; min?: number; max?: number; step?: number}
  /** One of the options: from a list that opens, or with all of them in sight. `checks` takes several. */
  | {kind: 'select' | 'radio' | 'checks'; options: readonly (string | number | undefined)[]}
);
