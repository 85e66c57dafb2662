import {MediaType, type Picture} from '@/foundation/domain';
import {MediaObject} from './MediaObject';
import type {TeamObject} from './TeamObject';

export interface SportEventInit {
  id: string;
  name: string;
  description: string;
  pictures: Picture[];
  sportsName: string;
  featured: boolean;
  postponed: boolean;
  teamType: string;
  season: string;
  competitionName: string;
  stadiumName: string;
  teams: TeamObject[];
}

/** The sports side of a live event. */
export class SportEventObject extends MediaObject {
  description: string;
  sportsName: string;
  featured: boolean;
  postponed: boolean;
  teamType: string;
  season: string;
  competitionName: string;
  stadiumName: string;
  teams: TeamObject[];

  constructor(init: SportEventInit) {
    super(init.id, init.name);
    this.description = init.description;
    this.pictures = init.pictures;
    this.sportsName = init.sportsName;
    this.featured = init.featured;
    this.postponed = init.postponed;
    this.teamType = init.teamType;
    this.season = init.season;
    this.competitionName = init.competitionName;
    this.stadiumName = init.stadiumName;
    this.teams = init.teams;
  }

  getType(): MediaType {
    return MediaType.Sport;
  }

  getPlayable(): undefined {
    return undefined;
  }

  getAllowingProduct(): undefined {
    return undefined;
  }

  override isPlayAllowed(): boolean {
    return false;
  }

  override isAllowedOnWatchList(): boolean {
    return false;
  }

  override isBlocked(): boolean {
    return false;
  }

  override toString(): string {
    return `SportEvent(id: "${this.id}", name: "${this.name}")`;
  }
}
