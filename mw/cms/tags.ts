/** A tag that the CMS attaches to a page's component. */
export interface Tag {
  key: string;
  value?: string;
}

/**
 * Splitting at the last colon lets keys hold colons: "a:b:TRUE" gives the key "a:b". A text
 * without a colon gets no value at all.
 */
export function tagsFromJson(texts: readonly string[]): Tag[] {
  return texts.map(text => {
    const colon = text.lastIndexOf(':');
    return colon < 0 ? {key: text} : {key: text.slice(0, colon), value: text.slice(colon + 1)};
  });
}

/**
 * The first key with the prefix decides; if its value is missing or empty, the default is returned
 * and later matches are not tried.
 */
export function findTagValueAsString(tags: readonly Tag[], keyPrefix: string, defaultValue: string): string {
  return tags.find(({key}) => key.startsWith(keyPrefix))?.value || defaultValue;
}

/**
 * parseFloat reads a leading number, so "30min" would count as 30.
 */
export function findTagValueAsNumber(tags: readonly Tag[], keyPrefix: string, defaultValue: number): number {
  const value = Number.parseFloat(findTagValueAsString(tags, keyPrefix, ''));
  return Number.isNaN(value) ? defaultValue : value;
}

export function findTagValueAsBoolean(tags: readonly Tag[], keyPrefix: string): boolean {
  return findTagValueAsString(tags, keyPrefix, 'false').toLowerCase() === 'true';
}
