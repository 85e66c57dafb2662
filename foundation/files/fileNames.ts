const hex = (character: string) => `%${character.charCodeAt(0).toString(16)}`;

/**
 * One safe file or folder name for any text, of the same length for Base64: "/" becomes "_", and what could
 * lead out of the folder or has a meaning in an address becomes "~" and its bytes.
 */
export const toFileName = (text: string): string =>
  encodeURIComponent(text)
    .replace(/[_.!~*'()]/g, hex)
    .replaceAll('%2F', '_')
    .replaceAll('%2B', '+')
    .replaceAll('%3D', '=')
    .replaceAll('%', '~');

export function fromFileName(name: string): string {
  try {
    return decodeURIComponent(name.replaceAll('~', '%').replaceAll('_', '%2F'));
  } catch {
    // Not one of ours.
    return name;
  }
}

/** The extension in the address's last path segment with its dot; empty when there is none. */
export function getExtension(url: string): string {
  const path = url.replace(/[?#].*$/s, '').replace(/^\w+:\/\/[^/]*/, '');
  return /\.[a-z0-9]+$/i.exec(path)?.[0] ?? '';
}
