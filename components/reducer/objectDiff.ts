/**
 * Compares two records field by field, with `missingField` shown for a field that one side lacks.
 */
export const missingField = '<missing>';

/** The fields in which two records differ, each with its value in both. */
export function objectDiff(
  a: unknown,
  b: unknown,
  labelA = '-',
  labelB = '+',
): Record<string, Record<string, unknown>> {
  if (!a || !b) return {};
  const before = new Map<string, unknown>(Object.entries(a));
  const after = new Map<string, unknown>(Object.entries(b));
  const show = (fields: Map<string, unknown>, key: string) =>
    fields.has(key) ? fields.get(key) : missingField;
  // Values are compared by identity, so a newly made object with equal contents still counts as a
  // difference.
  return Object.fromEntries(
    [...new Set([...before.keys(), ...after.keys()])]
      .filter(key => before.get(key) !== after.get(key))
      .map(key => [key, {[labelA]: show(before, key), [labelB]: show(after, key)}]),
  );
}
