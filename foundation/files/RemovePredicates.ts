/** Whether the namespace is to be removed. */
export type RemovePredicate = (names: readonly string[], namespace: string) => boolean;

export const RemovePredicates = {
  All: () => true,
  Except: (names, namespace) => !names.includes(namespace),
  Matching: (names, namespace) => names.includes(namespace),
} satisfies Record<string, RemovePredicate>;
