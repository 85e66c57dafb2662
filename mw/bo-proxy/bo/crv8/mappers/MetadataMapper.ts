import {Credits, Metadata} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toArray, toList, toNumber, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import {GenreMapper} from './GenreMapper';
import {TeamMapper} from './TeamMapper';

export const MetadataMapper = {
  /** The whole name stands as the first name. */
  createCredits: (name: unknown): Credits | undefined =>
    typeof name === 'string' ? new Credits(name, '') : undefined,

  metadataFromJson(json: unknown): Metadata {
    const asset = toObject(json);
    const {IMDBGenres, coppa} = toObject(asset['externalMetadata']);
    const metadata = new Metadata();
    metadata.shortSynopsis = toText(asset['description']);
    metadata.longSynopsis = toText(asset['longDescription']);
    metadata.genres = GenreMapper.genresFromJson(asset['taxonomyTerms']);
    if (IMDBGenres) metadata.imdbGenres = compactMap(toList(IMDBGenres), toOptionalText);
    metadata.coppa = toNumber(coppa);
    metadata.actors = compactMap(toArray(asset['actors']), MetadataMapper.createCredits);
    metadata.directors = compactMap(toArray(asset['directors']), MetadataMapper.createCredits);
    metadata.teams = TeamMapper.teamsFromJson(asset['teams']);
    metadata.productionYear = toNumber(asset['releaseYear'], -1);
    metadata.duration = toNumber(asset['duration']);
    metadata.sportsInfo = metadata.teams.map(({name}) => name).join(', ');
    return metadata;
  },
};
