import {stillFile} from '../artwork/stills.ts';
import {sheet} from './manifests.ts';

/** What the loop of a film shows, for eight seconds each. */
const shots = ['lake-dawn', 'sea-moon', 'woods-gold'];
const shotLength = 8;

const readShots = async () => {
  const {default: sharp} = await import('sharp');
  const {width, height} = sheet;
  const pictures = await Promise.all(
    shots.map(name => sharp(stillFile(name)).resize(width, height).jpeg().toBuffer()),
  );
  return pictures
    .map(
      (picture, index) =>
        `<image id="shot-${index}" width="${width}" height="${height}" href="data:image/jpeg;base64,${picture.toString('base64')}"/>`,
    )
    .join('');
};
let drawnShots: Promise<string> | undefined;

/** A sheet of small pictures, by which a viewer finds a place in a film. */
export const seekSheet = async (number: number, title: string) => {
  const {columns, rows, width, height, seconds} = sheet;
  const cells = Array.from({length: columns * rows}, (_, index) => {
    const time = (number * columns * rows + index) * seconds;
    const shot = Math.floor(time / shotLength) % shots.length;
    return `<use href="#shot-${shot}" x="${(index % columns) * width}" y="${Math.floor(index / columns) * height}"/>`;
  });
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * columns}" height="${height * rows}">` +
    `<title>${title}</title><defs>${await (drawnShots ??= readShots())}</defs>${cells.join('')}</svg>`
  );
};
