/*
 * Checks how tag texts are split and how values are looked up by key prefix, with fallbacks.
 */
import {describe, expect, it} from 'vitest';
import {findTagValueAsBoolean, findTagValueAsNumber, tagsFromJson} from './tags';

describe('tags', () => {
  const tags = tagsFromJson(['cache-time-in-minutes:30', 'a:b:TRUE', 'is-personalized', 'n:x']);

  it('splits at the last colon and finds by prefix', () => {
    expect(tags[1]).toEqual({key: 'a:b', value: 'TRUE'});
    expect(findTagValueAsNumber(tags, 'cache', 5)).toBe(30);
    // "x" is no number, so the default 5 is returned, just as for a tag that is absent.
    expect(findTagValueAsNumber(tags, 'n', 5)).toBe(5);
    expect(findTagValueAsNumber(tags, 'none', 5)).toBe(5);
    expect(findTagValueAsBoolean(tags, 'a')).toBe(true);
    expect(findTagValueAsBoolean(tags, 'is-personalized')).toBe(false);
  });
});
