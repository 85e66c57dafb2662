/**
 * Turns a nested configuration into a flat list of keyed leaves, and edits a sparse tree of
 * overrides by path. Writing copies the nodes along the path, so the trees passed in stay
 * unchanged. An override is stored for a whole second-level field, its untouched parts taken from
 * the configuration, and removal drops that same field. Display strings hide the values of keys
 * that look secret.
 */
type Tree = Record<string, unknown>;
type Path = readonly (string | number)[];

/** The path is kept beside the key, since a member's name may itself hold a dot. */
export interface ConfigEntry {
  key: string;
  path: Path;
  value: unknown;
}

const unsafeNames: Path = ['__proto__', 'constructor', 'prototype'];
const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null;
/**
 * Numbers become list indexes and names are joined by dots, so ['UI', 'Languages', 1] gives
 * 'UI.Languages[1]'.
 */
const toKey = (path: Path) =>
  path.map((name, at) => (typeof name === 'number' ? `[${name}]` : at > 0 ? `.${name}` : name)).join('');

/** Every leaf; an empty list or record is one. */
export function flatten(value: unknown, path: Path = []): ConfigEntry[] {
  const members: [string | number, unknown][] = Array.isArray(value)
    ? [...value.entries()]
    : isTree(value)
      ? Object.entries(value)
      : [];
  if (members.length === 0) return path.length > 0 ? [{key: toKey(path), path, value}] : [];
  return members.flatMap(([name, member]) =>
    unsafeNames.includes(name) ? [] : flatten(member, [...path, name]),
  );
}

const read = (tree: unknown, path: Path): unknown =>
  path.reduce<unknown>((node, name) => (isTree(node) ? node[name] : undefined), tree);

/**
 * An exhausted path replaces the node itself. A missing node becomes a plain record, even under a
 * numeric name, which is why the caller passes in the existing list.
 */
function write(node: unknown, [name, ...rest]: Path, value: unknown): unknown {
  if (name === undefined) return value;
  const member = write(read(node, [name]), rest, value);
  if (Array.isArray(node)) return Object.assign(node.slice(), {[name]: member});
  return {...(isTree(node) && node), [name]: member};
}

/** Sections merge field by field, so an override always holds a whole field. */
export const getFieldPath = (path: Path): Path => path.slice(0, 2);

export function withOverride(overrides: Tree, configuration: unknown, path: Path, value: unknown): Tree {
  if (path.some(name => unsafeNames.includes(name))) return overrides;
  const fieldPath = getFieldPath(path);
  // A field that is already overridden wins over the configuration, so earlier edits of its other
  // members are kept.
  const field = read(overrides, fieldPath) ?? read(configuration, fieldPath);
  const changed = write(overrides, fieldPath, write(field, path.slice(fieldPath.length), value));
  return isTree(changed) ? changed : overrides;
}

export function withoutOverride(overrides: Tree, [section = '', field]: Path): Tree {
  const omit = (tree: Tree, name: string | number) =>
    Object.fromEntries(Object.entries(tree).filter(([key]) => key !== name));
  const fields = overrides[section];
  if (field === undefined) return omit(overrides, section);
  return isTree(fields) ? {...overrides, [section]: omit(fields, field)} : overrides;
}

/**
 * Booleans stay readable under such a key. Only the end of the key counts, in any letter case:
 * 'Drm.SecurityKey' matches, 'Drm.SecurityKeyUrl' does not.
 */
export const isSecret = (key: string, value: unknown): boolean =>
  typeof value !== 'boolean' && /(?:password|securitykey|pin)$/i.test(key);

export function describeValue(key: string, value: unknown): string {
  if (value === undefined || value === '') return '';
  if (isSecret(key, value)) return '••••';
  return typeof value === 'string' ? value : JSON.stringify(value);
}
