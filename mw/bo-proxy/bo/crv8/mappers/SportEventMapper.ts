import {toObject, toText} from '@/foundation/utils/json';
import {SportEventObject} from '@/mw/model/media/SportEventObject';
import {PictureMapper} from './PictureMapper';
import {TeamMapper} from './TeamMapper';

export const SportEventMapper = {
  sportEventFromJson(json: unknown): SportEventObject {
    const asset = toObject(json);
    const pictures = PictureMapper.picturesFromJson(asset);
    const teams = TeamMapper.teamsFromJson(asset['teams']);
    teams.forEach((team, index) => {
      team.logo = pictures.find(({type}) => type === `team-${index}-logo`);
    });
    return new SportEventObject({
      id: toText(asset['uid']),
      name: toText(asset['title']),
      description: toText(asset['description'] || asset['longDescription']),
      pictures: [],
      sportsName: toText(asset['sportsName']),
      featured: asset['featured'] === true,
      postponed: asset['postponed'] === true,
      teamType: toText(asset['teamType']),
      season: toText(toObject(asset['season'])['content']),
      competitionName: toText(asset['competitionName']),
      stadiumName: toText(asset['stadiumName']),
      teams,
    });
  },
};
