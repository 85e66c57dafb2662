import type {Picture} from '@/foundation/domain';

type Rank = (picture: Picture) => readonly number[];

/** The picture of the lowest rank; of equals the earlier one. */
function findLowest(pictures: readonly Picture[], rank: Rank): Picture | undefined {
  let best: {picture: Picture; ranks: readonly number[]} | undefined;
  for (const picture of pictures) {
    const ranks = rank(picture);
    const difference = best && ranks.map((value, index) => value - (best?.ranks[index] ?? 0)).find(Boolean);
    if (!best || (difference ?? 0) < 0) best = {picture, ranks};
  }
  return best?.picture;
}

/** The picture that fits a box of that size best. */
export function getBestPictureUrl(
  pictures: readonly Picture[],
  width: number,
  height: number,
): Picture | undefined {
  const exact = pictures.find(picture => picture.width === width && picture.height === height);
  if (exact) return exact;

  const sameShape = pictures.filter(picture => picture.width / picture.height === width / height);
  const closest =
    findLowest(
      sameShape.filter(picture => picture.width > width),
      picture => [picture.width],
    ) ??
    findLowest(
      sameShape.filter(picture => picture.width < width),
      picture => [-picture.width],
    );
  if (closest) return closest;

  const getArea = (picture: Picture) => picture.width * picture.height;
  /** What stays empty when the picture is scaled to fit into the box; all of it for an unknown size. */
  const getUncovered = (picture: Picture) => {
    if (!getArea(picture)) return width * height;
    // From the shape alone, so that pictures of one shape are equal to the last digit.
    const shape = picture.width / picture.height;
    return shape > width / height ? width * (height - width / shape) : height * (width - height * shape);
  };
  const isLarge = (picture: Picture) => picture.width >= width || picture.height >= height;
  return (
    findLowest(pictures.filter(isLarge), picture => [getUncovered(picture), getArea(picture)]) ??
    findLowest(pictures, picture => [getUncovered(picture), -getArea(picture)])
  );
}
