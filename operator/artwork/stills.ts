import {fileURLToPath} from 'node:url';
import type {Matrix3x3, Sharp} from 'sharp';
import type {Box} from './drawings.ts';
import {faces} from './faces.ts';

/** A still as one item shows it. */
export interface View {
  name: string;
  mirrored?: boolean;
  /** What an upright picture shows of it. */
  position?: 'left' | 'centre' | 'right';
  /** By how many degrees its colours are turned. */
  hue?: number;
}

/** Painted once by `paint.mjs`. */
export const stillFile = (name: string) => fileURLToPath(new URL(`stills/${name}.webp`, import.meta.url));

const half = {width: 640, height: 360};
const halves = new Map<string, Promise<Sharp>>();

const readHalf = async (name: string) => {
  const {default: sharp} = await import('sharp');
  const {data, info} = await sharp(stillFile(name)).resize(half).raw().toBuffer({resolveWithObject: true});
  return sharp(data, {raw: info});
};

/** Most pictures are tiles: those are cut from halves that stay in memory, which takes half the time. */
const read = async (name: string, {width, height}: Box) => {
  if (width > half.width || height > half.height || Object.hasOwn(faces, name)) {
    const {default: sharp} = await import('sharp');
    return sharp(stillFile(name));
  }
  const found = halves.get(name) ?? readHalf(name);
  halves.set(name, found);
  return (await found).clone();
};

/** Keeps greys grey. */
const turnedBy = (degrees: number): Matrix3x3 => {
  const angle = (degrees * Math.PI) / 180;
  const [even, odd] = [(1 - Math.cos(angle)) / 3, Math.sin(angle) / Math.sqrt(3)];
  const own = Math.cos(angle) + even;
  return [
    [own, even - odd, even + odd],
    [even + odd, own, even - odd],
    [even - odd, even + odd, own],
  ];
};

export const show = async ({name, mirrored = false, position = 'centre', hue = 0}: View, box: Box) =>
  (await read(name, box))
    .resize({...box, fit: 'cover', position})
    .flop(mirrored)
    .recomb(turnedBy(hue));
