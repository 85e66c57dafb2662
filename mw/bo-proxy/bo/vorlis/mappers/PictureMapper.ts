/*
 * Makes `Picture` objects from single elements, from lists, or from the `Pictures` of an element.
 */
import {Picture} from '@/foundation/domain';
import {toObject, toText} from '@/foundation/utils/json';
import {entriesOf, textOf} from '../language/answerHelpers';

function toPicture(json: unknown): Picture {
  const {type, resolution} = toObject(json);
  // `1280x720` gives 1280 and 720. A missing or unreadable size becomes 0, never `NaN`.
  const [width = 0, height = 0] = toText(resolution)
    .split('x')
    .map(size => Number.parseInt(size, 10) || 0);
  return new Picture(toText(type), textOf(json), width, height);
}

export const PictureMapper = {
  toPicture,
  toPictures: (list: readonly unknown[]): Picture[] => list.map(toPicture),
  picturesOf: (element: unknown): Picture[] => entriesOf(element, 'Pictures', 'Picture').map(toPicture),
};
