import {createHmac, timingSafeEqual} from 'node:crypto';
import {assetByUid} from '../catalogue/catalogue.ts';
import {dice} from '../catalogue/dice.ts';
import {pictureSizes, type Purpose} from '../catalogue/pictures.ts';
import {imageKey} from '../cms/configuration.ts';
import {badRequest, forbidden, notFound, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {scenery} from './scenery.ts';

const escapeXml = (value: string) => value.replace(/[&<>"]/g, character => `&#${character.charCodeAt(0)};`);

const inLines = (text: string, longest: number) =>
  text.split(' ').reduce<string[]>((lines, word) => {
    const last = lines.at(-1);
    return last !== undefined && last.length + word.length < longest
      ? [...lines.slice(0, -1), `${last} ${word}`]
      : [...lines, word];
  }, []);

const textLines = (lines: string[], size: number, x: number, y: number, details: string) =>
  lines
    .map(
      (line, index) =>
        `<text x="${x}" y="${y + index * size * 1.15}" font-size="${size}" ${details}>${escapeXml(line)}</text>`,
    )
    .join('');

const font = 'font-family="Fira Sans,Helvetica,Arial,sans-serif" font-weight="700" fill="#fff"';

/** Carries its title, so that screenshots can be read. */
const poster = (uid: string, title: string, genre: string, width: number, height: number) => {
  const lines = inLines(title, width > height ? 20 : 12);
  const longest = Math.max(...lines.map(line => line.length), 8);
  const size = Math.min((width * 1.25) / longest, height / 9, width / 9);
  const margin = width * 0.06;
  const top = height - margin - (lines.length - 1) * size * 1.15;
  return (
    scenery(uid, width, height) +
    `<linearGradient id="s" x2="0" y2="1"><stop offset="0.3" stop-opacity="0"/><stop offset="1" stop-opacity="0.55"/></linearGradient>` +
    `<rect width="${width}" height="${height}" fill="url(#s)"/>` +
    textLines(
      [genre.toUpperCase()],
      size * 0.4,
      margin,
      top - size * 1.1,
      `${font} opacity="0.8" letter-spacing="2"`,
    ) +
    textLines(lines, size, margin, top, font)
  );
};

/** Fills a player, whose own texts lie at the edges. */
const still = (uid: string, title: string, width: number, height: number) =>
  scenery(uid, width, height) +
  `<rect width="${width}" height="${height}" opacity="0.3"/>` +
  textLines([title], height / 12, width / 2, height * 0.36, `${font} text-anchor="middle" opacity="0.9"`);

const badge = (uid: string, title: string, width: number, height: number) => {
  const lines = inLines(title, 9);
  const longest = Math.max(...lines.map(line => line.length), 4);
  const size = Math.min((width * 1.2) / longest, (height * 0.62) / lines.length);
  const top = height / 2 - ((lines.length - 1) * size * 1.15) / 2 + size * 0.35;
  const hue = dice(`picture ${uid}`).whole(0, 359);
  return (
    `<rect width="${width}" height="${height}" rx="${height * 0.12}" fill="hsl(${hue},60%,32%)"/>` +
    textLines(lines, size, width / 2, top, `${font} text-anchor="middle"`)
  );
};

const face = (uid: string, width: number) => {
  const hue = dice(`picture ${uid}`).whole(0, 359);
  const half = width / 2;
  return (
    `<rect width="${width}" height="${width}" fill="hsl(${hue},55%,45%)"/>` +
    `<circle cx="${half}" cy="${half * 0.8}" r="${width * 0.2}" fill="#fff" opacity="0.9"/>` +
    `<ellipse cx="${half}" cy="${width}" rx="${width * 0.36}" ry="${width * 0.34}" fill="#fff" opacity="0.9"/>`
  );
};

const isPurpose = (value: string): value is Purpose => value in pictureSizes;

const titleOf = (uid: string, purpose: string) => {
  const asset = assetByUid(uid);
  const team = /^team-(\d)-logo$/.exec(purpose)?.[1];
  return team === undefined
    ? (asset?.title ?? uid.replaceAll('-', ' '))
    : (asset?.teams?.[Number(team)]?.name ?? '');
};

interface Wanted {
  uid: string;
  purpose: string;
  width: number;
  height: number;
  grayscale?: boolean;
}

const drawingOf = (uid: string, purpose: string, width: number, height: number): string => {
  if (purpose === 'avatar') return face(uid, Math.min(width, height));
  const title = titleOf(uid, purpose);
  if (purpose.endsWith('logo')) return badge(uid, title, width, height);
  const asset = assetByUid(uid);
  // Programmes lie under the logo of their channel, and a square is cut round: neither has room for a title.
  const isBare = asset !== undefined && (asset.assetType === 'epg-event' || width === height);
  if (purpose === 'background' || isBare) return scenery(uid, width, height);
  if (asset?.assetType === 'epg-station') return still(uid, title, width, height);
  const genre = Object.values(asset?.taxonomyTerms?.genres ?? {})[0] ?? '';
  return poster(uid, title, genre, width, height);
};

const sketch = ({uid, purpose, width, height, grayscale}: Wanted): string => {
  const [fullWidth, fullHeight] = isPurpose(purpose) ? pictureSizes[purpose] : [400, 400];
  const drawnWidth = width || (height ? (height * fullWidth) / fullHeight : fullWidth);
  const drawnHeight = height || (width ? (width * fullHeight) / fullWidth : fullHeight);
  const content = drawingOf(uid, purpose, drawnWidth, drawnHeight);
  const style = grayscale ? ' style="filter:grayscale(1)"' : '';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${drawnWidth}" height="${drawnHeight}" viewBox="0 0 ${drawnWidth} ${drawnHeight}"${style}>${content}</svg>`;
};

/** Vector drawings would cost the page far more than what a real service sends. Loaded late: the start stays quick. */
const paint = async (sketched: string): Promise<Buffer> => {
  const {default: sharp} = await import('sharp');
  return sharp(Buffer.from(sketched)).webp({effort: 0}).toBuffer();
};

/** By their sketches; a picture is small. */
const painted = new Map<string, Promise<Buffer>>();

const draw = async (wanted: Wanted) => {
  const sketched = sketch(wanted);
  const picture = painted.get(sketched) ?? paint(sketched);
  painted.set(sketched, picture);
  return new Reply(200, await picture, {'Content-Type': 'image/webp', 'Cache-Control': 'max-age=86400'});
};

const isSigned = (path: string, signature: string) => {
  const expected = createHmac('sha1', imageKey)
    .update(path)
    .digest('base64')
    .replaceAll('+', '-')
    .replaceAll('/', '_');
  return (
    signature.length === expected.length && timingSafeEqual(Buffer.from(signature), Buffer.from(expected))
  );
};

const servicePrefix = '/bo/dynamic-image-service/';

/** "SIGNATURE/fit-in/300x200/filters:upscale():format(webp)/HOST/pictures/UID/PURPOSE.jpg" */
const resized = (request: OperatorRequest) => {
  const [, signature = '', path = ''] =
    /^([^/]*)\/(.*)$/.exec(request.address.slice(servicePrefix.length)) ?? [];
  if (!isSigned(path, decodeURIComponent(signature))) {
    throw forbidden('Wrong signature');
  }
  const [, uid, purpose] = /\/pictures\/([^/]+)\/([^/]+)\.jpg$/.exec(path) ?? [];
  if (uid === undefined || purpose === undefined) {
    throw notFound('No such picture');
  }
  const [, width = '0', height = '0'] = /^(?:fit-in\/)?(\d+(?:\.\d+)?)x(\d+(?:\.\d+)?)\//.exec(path) ?? [];
  if (Number(width) > 4096 || Number(height) > 4096) {
    throw badRequest('Pictures are at most 4096 pixels wide and high');
  }
  return draw({
    uid,
    purpose,
    width: Number(width),
    height: Number(height),
    grayscale: path.includes('grayscale()'),
  });
};

export const pictureRoutes: Routes = {
  'GET bo/dynamic-image-service/{path...}': resized,
  'GET pictures/{uid}/{file}': request => {
    const purpose = request.param('file').replace(/\.jpg$/, '');
    const size = (name: string) => Math.min(Number(request.query.get(name)) || 0, 4096);
    return draw({uid: request.param('uid'), purpose, width: size('width'), height: size('height')});
  },
};
