import {brandBuildConfig} from '@/packages/brand/current/brandBuildConfig';
import {appendOptionsToUrl, getBaseUrl} from './addresses';

type LinkingAddress = {associatedDomain?: string; associatedPath?: string};

/** The brand's own domain; without one the page that the link is made on. */
const getLinkBase = ({associatedDomain, associatedPath = ''}: LinkingAddress): string =>
  associatedDomain
    ? getBaseUrl(`https://${associatedDomain}${associatedPath}`)
    : getBaseUrl(typeof location === 'undefined' ? '' : location.href);

/** The link that opens the details of a media for whoever receives it. */
export const getMediaUrl = (
  media: {id: string; getType: () => string},
  linking: LinkingAddress = brandBuildConfig.universalLinking ?? {},
): string => appendOptionsToUrl(`${getLinkBase(linking)}/#/asset`, {id: media.id, type: media.getType()});

export const getReelUrl = (
  reel: {id: string},
  linking: LinkingAddress = brandBuildConfig.universalLinking ?? {},
): string => appendOptionsToUrl(`${getLinkBase(linking)}/#/reel`, {id: reel.id});
