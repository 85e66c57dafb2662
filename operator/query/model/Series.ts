/*
 * Series and seasons share one definition and are told apart by their asset type. Relations lead
 * up to the series, down to its seasons, and from a season to its episodes, which are recognised
 * by a uid that begins with the season's uid and "-e"; the hyphen keeps season 1 from taking the
 * episodes of season 10.
 */
import type {Asset} from '../../catalogue/Asset.ts';
import {assetByUid, episodesOfSeries, seasonsOfSeries, seriesIndexOf} from '../../catalogue/catalogue.ts';
import {present, to, type Definition, type Items} from './Definition.ts';
import {recordSeries} from './recorder.ts';
import {watchListActions} from './viewing.ts';
import {onDemand, seriesOf, workProps} from './works.ts';

const isSeason = ({assetType}: Asset) => assetType === 'season';

const idOf = ({asset}: Items['Series']) => asset.uid;

/**
 * An asset of another type gives undefined, so a film's id finds nothing here.
 */
export const seriesById = (id: string) => {
  const asset = assetByUid(id);
  return asset && ['series', 'season'].includes(asset.assetType) ? {asset} : undefined;
};

/** Series and their seasons; only seasons hold titles. */
export const Series: Definition<Items['Series']> = {
  id: idOf,
  byId: seriesById,
  props: {
    ...workProps,
    Type: ({asset}) => (isSeason(asset) ? 'Season' : 'Series'),
    // Set when a relation led here; undefined for a series looked up by its id.
    RelationOrdinal: ({relationOrdinal}) => relationOrdinal,
    ParentSeriesCount: ({asset}) => (isSeason(asset) ? 1 : 0),
  },
  relations: {
    ParentSeriesCollection: to('Series', ({asset}) =>
      present(seriesOf(asset)).map(series => ({asset: series, relationOrdinal: asset.number})),
    ),
    ChildSeriesCollection: to('Series', ({asset}) =>
      isSeason(asset)
        ? []
        : seasonsOfSeries(seriesIndexOf(asset.uid)).map(season => ({
            asset: season,
            relationOrdinal: season.number,
          })),
    ),
    Titles: to('Title', ({asset}) =>
      episodesOfSeries(seriesIndexOf(asset.uid))
        .filter(({uid}) => uid.startsWith(`${asset.uid}-e`))
        .map(onDemand),
    ),
  },
  actions: {
    ...watchListActions('SeriesCollection', 'series', idOf),
    // Works for a season as well, since recordSeries is given the uid of whichever asset this is.
    Record: ({asset}, args, viewer) => ({type: 'Recording', item: recordSeries(asset.uid, args, viewer)}),
  },
};
