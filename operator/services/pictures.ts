import {createHmac, timingSafeEqual} from 'node:crypto';
import {channelSign, crest, fixture, nameplate, splash, title, type Box} from '../artwork/drawings.ts';
import {faces} from '../artwork/faces.ts';
import {loadLettering} from '../artwork/lettering.ts';
import {show, type View} from '../artwork/stills.ts';
import {viewOf} from '../artwork/viewOf.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {pictureSizes, type Purpose} from '../catalogue/pictures.ts';
import {imageKey} from '../cms/configuration.ts';
import {languageOf, localized} from '../cms/localized.ts';
import {menus} from '../cms/menus.ts';
import {badRequest, forbidden, notFound, Reply} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';

const isPurpose = (value: string): value is Purpose => value in pictureSizes;

interface Wanted {
  uid: string;
  purpose: string;
  width: number;
  height: number;
  language: string;
  grayscale?: boolean;
}

/** A still of the catalogue's scenery, what is drawn over it, or both. */
interface Design {
  view?: View;
  drawing?: string;
}

const designOf = async ({uid, purpose, language}: Wanted, box: Box): Promise<Design> => {
  const asset = assetByUid(uid);
  const isSquare = Math.abs(box.width - box.height) < 2;
  const lettering = await loadLettering();
  if (purpose === 'avatar') {
    return {view: {name: Object.hasOwn(faces, uid) ? uid : 'default'}};
  }
  const team = /^team-(\d)-logo$/.exec(purpose)?.[1];
  if (team !== undefined) {
    return {drawing: crest(lettering, asset?.teams?.[Number(team)]?.name ?? '', box)};
  }
  if (purpose === 'logo') return {drawing: channelSign(lettering, asset?.title ?? uid, box)};
  if (uid === 'loading-screen') return {drawing: splash(lettering, box)};
  const view = viewOf(uid, asset);
  if (asset?.assetType === 'epg-station') return {view, drawing: nameplate(lettering, asset.title, box)};
  if (purpose === 'category' && isSquare) {
    const name = menus.find(({slug}) => slug === uid)?.title ?? '';
    return {view, drawing: title(lettering, localized(language, name), box)};
  }
  const match = asset?.relations?.['event-related-asset']?.[0];
  if (asset?.assetType === 'live-event' && match?.teamType && purpose === 'horizontal') {
    return {view, drawing: fixture(lettering, match.teams?.map(({name}) => name) ?? [], box)};
  }
  const isPoster =
    box.height > box.width && /^(horizontal|vertical)$/.test(purpose) && asset?.assetType !== 'reel';
  // Phones cut the squares of the strip round.
  const isTitled = isPoster || purpose === 'cta' || (purpose === 'titled' && !isSquare);
  return isTitled ? {view, drawing: title(lettering, asset?.title ?? '', box)} : {view};
};

/** As wide as the stills are. */
const largest = 1920;

const encodingOf = (view: View | undefined, {width}: Box) => {
  // Plain gradients show their steps first.
  if (!view) return {effort: 0, quality: 95};
  // What fills a television weighs no more than a picture of half its pixels would.
  return width > 1280 ? {effort: 2, quality: 70} : {effort: 0, quality: 85};
};

/** Vector drawings would cost the page far more than what a real service sends. Loaded late: the start stays quick. */
const paint = async (wanted: Wanted): Promise<Buffer> => {
  const {default: sharp} = await import('sharp');
  const {purpose, width, height, grayscale} = wanted;
  const [fullWidth, fullHeight] = isPurpose(purpose) ? pictureSizes[purpose] : [400, 400];
  const wide = width || (height ? (height * fullWidth) / fullHeight : fullWidth);
  const high = height || (width ? (width * fullHeight) / fullWidth : fullHeight);
  const scale = Math.min(1, largest / Math.max(wide, high));
  const box = {width: Math.round(wide * scale), height: Math.round(high * scale)};
  const {view, drawing} = await designOf(wanted, box);
  const overlay =
    drawing === undefined
      ? undefined
      : Buffer.from(
          `<svg xmlns="http://www.w3.org/2000/svg" width="${box.width}" height="${box.height}">${drawing}</svg>`,
        );
  const picture = view
    ? (await show(view, box)).composite(overlay ? [{input: overlay}] : [])
    : sharp(overlay);
  return (grayscale ? picture.grayscale() : picture).webp(encodingOf(view, box)).toBuffer();
};

/** By what was wanted; a picture is small. */
const painted = new Map<string, Promise<Buffer>>();

const draw = async (wanted: Wanted) => {
  const key = JSON.stringify(wanted);
  const picture = painted.get(key) ?? paint(wanted);
  painted.set(key, picture);
  // The title in a category's picture changes with the language.
  const lasting = wanted.purpose === 'category' ? 'no-cache' : 'max-age=86400';
  return new Reply(200, await picture, {'Content-Type': 'image/webp', 'Cache-Control': lasting});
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
    language: languageOf(request),
    grayscale: path.includes('grayscale()'),
  });
};

export const pictureRoutes: Routes = {
  'GET bo/dynamic-image-service/{path...}': resized,
  'GET pictures/{uid}/{file}': request => {
    const purpose = request.param('file').replace(/\.jpg$/, '');
    const size = (name: string) => Math.min(Number(request.query.get(name)) || 0, 4096);
    return draw({
      uid: request.param('uid'),
      purpose,
      width: size('width'),
      height: size('height'),
      language: languageOf(request),
    });
  },
};
