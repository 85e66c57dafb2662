/*
 * Draws a landscape as SVG elements, without the `svg` root around them. Hue, sun and skyline come
 * in sequence from one dice made for the uid, so the order of the throws is part of the result. An
 * outline function gives heights as fractions, which are then scaled to the picture once per
 * ridge.
 */
import {dice} from '../catalogue/dice.ts';

type Dice = ReturnType<typeof dice>;

/** A skyline as heights between 0 and 1 over places between 0 and 1. */
type Outline = (throwing: Dice) => [x: number, y: number][];

/**
 * Both edges are included, so 4 gives five places: 0, 0.25, 0.5, 0.75 and 1.
 */
const steps = (count: number) => Array.from({length: count + 1}, (_, step) => step / count);

/**
 * Odd places are lifted by 0.55 and even ones stay at 0.45 or less, so valleys and peaks
 * alternate.
 */
const mountains: Outline = throwing =>
  steps(throwing.whole(7, 11)).map((x, step) => [x, throwing.whole(0, 45) / 100 + (step % 2) * 0.55]);

const hills: Outline = throwing => {
  const [waves, shift] = [throwing.whole(30, 75) / 10, throwing.whole(0, 6)];
  return steps(48).map(x => [x, 0.4 + 0.3 * Math.sin(x * waves + shift)]);
};

/**
 * Two points of equal height make a flat roof; the next house starts at the same x, which gives an
 * upright wall. Squaring keeps many houses low: 0.5 becomes 0.25.
 */
const city: Outline = throwing => {
  const houses = throwing.whole(16, 26);
  return steps(houses).flatMap(x => {
    const height = (throwing.whole(20, 115) / 100) ** 2;
    return [
      [x, height],
      [x + 1 / houses, height],
    ] satisfies [number, number][];
  });
};

/**
 * The doubled count makes the last step even, so the row of trees begins and ends on the ground.
 */
const forest: Outline = throwing =>
  steps(2 * throwing.whole(18, 26)).map((x, step) => [x, (step % 2) * (throwing.whole(35, 95) / 100)]);

/**
 * Mountains stand here twice to be drawn twice as often.
 */
const outlines = [mountains, mountains, hills, city, forest];
const layers = 4;
/** The client turns a black wheel low on this picture, which needs a light ground. */
const farRidgesOnly = 'loading-screen';

/** A landscape at dusk; each item has colours and a skyline of its own. */
export const scenery = (uid: string, width: number, height: number) => {
  const throwing = dice(`picture ${uid}`);
  const hue = throwing.whole(150, 370);
  const glow = hue + throwing.whole(50, 100);
  const outline = outlines[throwing.whole(0, outlines.length - 1)] ?? hills;
  const [sunX, sunY] = [(throwing.whole(55, 85) / 100) * width, (throwing.whole(28, 42) / 100) * height];
  const sun = (throwing.whole(8, 15) / 100) * Math.min(width, height);
  const ridges = Array.from({length: uid === farRidgesOnly ? 1 : layers}, (_, layer) => {
    // Later ridges lie lower (0.62, 0.73, 0.84, 0.95 of the height) and are painted over the
    // earlier ones. SVG counts y downwards, so heights are subtracted.
    const ground = 0.62 + layer * 0.11;
    const points = outline(throwing).map(
      ([x, y]) => `${(x * width).toFixed(1)},${((ground - y * 0.2) * height).toFixed(1)}`,
    );
    const colour = `hsl(${hue + (layers - 1 - layer) * 9},${38 + layer * 4}%,${38 - layer * 10}%)`;
    return `<polygon points="0,${height} ${points.join(' ')} ${width},${height}" fill="${colour}"/>`;
  });
  return (
    `<linearGradient id="g" x2="0" y2="0.7"><stop stop-color="hsl(${hue},58%,14%)"/>` +
    `<stop offset="0.55" stop-color="hsl(${(hue + glow) / 2},52%,42%)"/><stop offset="1" stop-color="hsl(${glow},85%,68%)"/></linearGradient>` +
    `<rect width="${width}" height="${height}" fill="url(#g)"/>` +
    [1.9, 1.4, 1]
      .map(
        size =>
          `<circle cx="${sunX}" cy="${sunY}" r="${sun * size}" fill="hsl(${glow},95%,88%)" opacity="${size === 1 ? 0.9 : 0.08}"/>`,
      )
      .join('') +
    ridges.join('')
  );
};
