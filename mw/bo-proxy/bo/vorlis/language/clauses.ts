/** A clause that is absent or empty is left out, so no operator ever dangles. */
type Clause = string | false | undefined;

export const and = (...clauses: Clause[]): string => clauses.filter(Boolean).join('&&');

export const or = (...clauses: Clause[]): string => clauses.filter(Boolean).join('||');

export const group = (clause: Clause): string => (clause ? `(${clause})` : '');

export const sortKey = (key: string, ascending: boolean | undefined): string => (ascending ? key : `~${key}`);

export const descending = (key: string): string => sortKey(key, false);
