/*
 * Draws the sheets of seek pictures that the DASH manifest announces, as SVG. The stills of a loop
 * are shrunk once and embedded once per sheet; the 25 cells merely refer to them, each to the shot
 * on screen at its time.
 */
import {stillFile} from '../artwork/stills.ts';
import {sheet} from './manifests.ts';

/** What the loops of films show, for eight seconds each. */
const loops = {
  film: ['lake-dawn', 'sea-moon', 'woods-gold'],
  kids: ['toys-summer', 'toys-winter', 'toys-autumn'],
};
const shotLength = 8;

type Loop = keyof typeof loops;

const readShots = async (loop: Loop) => {
  const {default: sharp} = await import('sharp');
  const {width, height} = sheet;
  // The results keep the order of the names, so `shot-0` is the first still of the loop.
  const pictures = await Promise.all(
    loops[loop].map(name => sharp(stillFile(name)).resize(width, height).jpeg().toBuffer()),
  );
  return pictures
    .map(
      (picture, index) =>
        `<image id="shot-${index}" width="${width}" height="${height}" href="data:image/jpeg;base64,${picture.toString('base64')}"/>`,
    )
    .join('');
};
/**
 * Holds promises, not finished strings, so that requests arriving together share one drawing.
 */
const drawnShots: Partial<Record<Loop, Promise<string>>> = {};

/** A sheet of small pictures, by which a viewer finds a place in a film. */
export const seekSheet = async (number: number, {uid, loop}: {uid: string; loop: Loop}) => {
  const {columns, rows, width, height, seconds} = sheet;
  const cells = Array.from({length: columns * rows}, (_, index) => {
    // Sheet 1, cell 3 stands for (25 + 3) * 10 = 280 seconds; floor(280 / 8) = 35, and 35 % 3
    // gives shot 2.
    const time = (number * columns * rows + index) * seconds;
    const shot = Math.floor(time / shotLength) % loops[loop].length;
    return `<use href="#shot-${shot}" x="${(index % columns) * width}" y="${Math.floor(index / columns) * height}"/>`;
  });
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * columns}" height="${height * rows}">` +
    `<title>${uid}</title><defs>${await (drawnShots[loop] ??= readShots(loop))}</defs>${cells.join('')}</svg>`
  );
};
