/*
 * Finds titles, works and the seasons and series above them, and describes what they have in
 * common. One asset can appear as two titles, on demand and broadcast, which only the id's prefix
 * tells apart: `titleId` writes it and `titleById` reads it back. The way up from an episode
 * follows the assets' relations and yields undefined where a link is missing.
 */
import type {Asset, ImageResource} from '../../catalogue/Asset.ts';
import {assetByUid} from '../../catalogue/catalogue.ts';
import type {Programme} from '../../catalogue/guide.ts';
import {localized} from '../../cms/localized.ts';
import type {Props, Title} from './Definition.ts';

const broadcastPrefix = 'tv-';

export const onDemand = (asset: Asset): Title => ({asset, isBroadcast: false});

export const broadcast = (asset: Asset): Title => ({asset, isBroadcast: true});

export const titleId = ({asset, isBroadcast}: Title) => (isBroadcast ? broadcastPrefix : '') + asset.uid;

export const titleById = (id: string): Title | undefined => {
  const isBroadcast = id.startsWith(broadcastPrefix);
  const asset = assetByUid(isBroadcast ? id.slice(broadcastPrefix.length) : id);
  // A show is found only as a broadcast and a trailer only on demand; movies and episodes are
  // found as both.
  const types = ['movie', 'episode', isBroadcast ? 'show' : 'trailer'];
  return asset && types.includes(asset.assetType) ? {asset, isBroadcast} : undefined;
};

export const workOf = ({work}: Pick<Programme, 'work'>) => {
  const asset = assetByUid(work);
  // A plain error, not a refusal: the work comes from a programme, not from the client's query.
  if (!asset) {
    throw new Error(`${work} does not exist`);
  }
  return asset;
};

const parentOf = (asset: Asset | undefined, relation: string) => {
  // Only the first entry of a relation counts.
  const uid = asset?.relations?.[relation]?.[0]?.uid;
  return uid === undefined ? undefined : assetByUid(uid);
};

export const seasonOf = (episode: Asset) => parentOf(episode, 'episode-season');

/**
 * Accepts undefined so that it can take the result of `seasonOf` directly.
 */
export const seriesOf = (season: Asset | undefined) => parentOf(season, 'season-series');

export const genresOf = (asset: Asset) => asset.taxonomyTerms?.genres ?? {};

/**
 * The key alone decides, whatever its value.
 */
export const isAdult = (asset: Asset) => 'adult' in genresOf(asset);

export const pictureOf = ({purpose, cdnUrl, metadata}: ImageResource) => ({
  type: purpose,
  resolution: `${metadata.width}x${metadata.height}`,
  Value: cdnUrl,
});

export const picturesOf = (asset: Asset) => ({
  Picture: (asset.externalResources?.image ?? []).map(pictureOf),
});

/** What titles, seasons and series all tell. */
export const workProps: Props<{asset: Asset}> = {
  Name: ({asset}, {run}) => localized(run.language, asset.title),
  ShortSynopsis: ({asset}, {run}) => localized(run.language, asset.description),
  MediumSynopsis: ({asset}, {run}) => localized(run.language, asset.description),
  LongSynopsis: ({asset}, {run}) => localized(run.language, asset.longDescription),
  // The asset knows only the year, so 1999 becomes 1999-01-01; without a year there is no date.
  ProductionDate: ({asset}) => asset.releaseYear && `${asset.releaseYear}-01-01`,
  Genres: ({asset}, {run}) => ({
    Genre: Object.entries(localized(run.language, genresOf(asset))).map(([type, Value]) => ({type, Value})),
  }),
  Pictures: ({asset}) => picturesOf(asset),
  IsAdult: ({asset}) => isAdult(asset),
  Ordinal: ({asset}) => asset.number,
};
