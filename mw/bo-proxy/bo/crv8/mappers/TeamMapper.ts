import {compactMap} from '@/foundation/utils';
import {isJsonObject, toArray, toText} from '@/foundation/utils/json';
import {TeamObject} from '@/mw/model/media/TeamObject';

export const TeamMapper = {
  teamFromJson(json: unknown): TeamObject | undefined {
    if (typeof json === 'string') return new TeamObject({name: json, isHome: false});
    if (!isJsonObject(json)) return undefined;
    return new TeamObject({name: toText(json['name']), isHome: json['isHome'] === true});
  },

  teamsFromJson: (json: unknown): TeamObject[] => compactMap(toArray(json), TeamMapper.teamFromJson),
};
