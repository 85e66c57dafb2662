import type {Picture} from '@/foundation/domain';

interface TeamInit {
  name: string;
  isHome: boolean;
  logo?: Picture | undefined;
}

export class TeamObject {
  name: string;
  isHome: boolean;
  logo: Picture | undefined;

  constructor({name, isHome, logo}: TeamInit) {
    this.name = name;
    this.isHome = isHome;
    this.logo = logo;
  }

  toString(): string {
    return `Team(name: "${this.name}", isHome: ${this.isHome})`;
  }
}
