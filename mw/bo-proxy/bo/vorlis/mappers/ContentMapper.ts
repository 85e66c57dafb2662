/*
 * Applies `toContent` to one element or to each in a list.
 */
import {toContent} from './nestedMedia';

export const ContentMapper = {
  fromJSON: toContent,
  fromJSONArray: (list: readonly unknown[]) => list.map(toContent),
};
