import {EntitlementState, Metadata, TitleType} from '@/foundation/domain';
import {
  isJsonObject,
  toArray,
  toInteger,
  toNumber,
  toObject,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {AssetTypes} from '@/mw/model/AssetTypes';
import {TitleObject, type EpisodeInfo} from '@/mw/model/media/TitleObject';
import {contentsFromTitleJson, type ContentOptions} from './contents';
import {CtaMapper} from './CtaMapper';
import {firstRelated} from './firstRelated';
import {MetadataMapper} from './MetadataMapper';
import {PictureMapper} from './PictureMapper';
import {PreviewMapper} from './PreviewMapper';
import {RatingsMapper} from './RatingsMapper';

export interface TitleMapperOptions extends ContentOptions {
  titleType?: TitleType | undefined;
  isFirstEpisodeOfSeason?: boolean | undefined;
}

/** Numbers that are missing, unreadable or 0 are unknown. */
const toOrdinal = (value: unknown): number => toInteger(value) || -1;

const seasonOf = (episode: JsonObject): JsonObject => firstRelated(episode, 'episode-season') ?? {};

export const TitleMapper = {
  titleFromJson(json: unknown, options: TitleMapperOptions = {}): TitleObject {
    const asset = toObject(json);
    const {assetType, contentProvider, number} = asset;
    const title = new TitleObject(
      toText(asset['uid']),
      toText(asset['title']),
      options.titleType ?? TitleType.VOD,
      MetadataMapper.metadataFromJson(asset),
      TitleMapper.episodeFromJson(asset, options.isFirstEpisodeOfSeason),
      options.assetAccess?.downloadable,
      toText(asset['language']),
    );
    title.isTrailer = assetType === AssetTypes.Trailer;
    title.customProperties['assetType'] = assetType;
    title.contents = contentsFromTitleJson(asset, options);
    title.entitlementState = title.contents[0]?.entitlementState ?? EntitlementState.NotEntitled;
    title.ordinal = toNumber(toInteger(number), -1);
    title.pictures = PictureMapper.picturesFromJson(asset);
    title.pcRatings = RatingsMapper.pcRatingsFromJson(asset);
    title.ctaRanges = CtaMapper.ctaRangesFromJson(asset);
    title.previews = PreviewMapper.previewsFromJson(asset);
    if (isJsonObject(contentProvider)) title.contentProvider = contentProvider;
    return title;
  },

  episodeFromJson(json: unknown, firstEpisodeOfSeason = false): EpisodeInfo | undefined {
    const asset = toObject(json);
    if (asset['assetType'] !== AssetTypes.Episode) return undefined;
    const season = seasonOf(asset);
    const series = firstRelated(season, 'season-series') ?? {};
    return {
      seriesId: toText(series['uid']),
      seasonId: toText(season['uid']),
      title: toText(asset['title']),
      number: toOrdinal(asset['number']),
      seriesName: toText(series['title']),
      seasonName: toText(season['title']),
      seasonNumber: toOrdinal(season['number']),
      firstEpisodeOfSeason,
    };
  },

  /** Marks the first episode of each season; without a season's number nobody can tell, so all count. */
  episodesFromJson(json: unknown): TitleObject[] {
    let previousSeason: unknown;
    return toArray(json).map(episode => {
      const season = seasonOf(toObject(episode))['number'];
      const isFirstEpisodeOfSeason = !season || season !== previousSeason;
      previousSeason = season;
      return TitleMapper.titleFromJson(episode, {isFirstEpisodeOfSeason});
    });
  },

  /** From a record of the media service, which has ids of its own. */
  recommendedEpisodeFromJson(json: unknown): TitleObject {
    const {media_id: mediaId, titles, language, episode, series} = toObject(json);
    const name = toText(toObject(titles)['en']);
    const [ofSeries] = toArray(series);
    const title = new TitleObject(
      `media-${toText(mediaId)}`,
      name,
      TitleType.VOD,
      new Metadata(),
      undefined,
      false,
      toText(language),
    );
    if (isJsonObject(ofSeries)) {
      title.episode = {
        seriesId: `series-${toText(ofSeries['id'])}`,
        seasonId: `season-${toText(ofSeries['season_id'])}`,
        title: name,
        number: toNumber(episode, -1),
        seriesName: '',
        seasonName: '',
        seasonNumber: toNumber(ofSeries['season_number'], -1),
        firstEpisodeOfSeason: episode === 1,
      };
    }
    return title;
  },
};
