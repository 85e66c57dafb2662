import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import type {Ad} from './Ad';
import type {AdBreak} from './AdBreak';
import type {AdSession} from './AdSession';

export const findAd = (
  adSession: AdSession | undefined,
  position: number,
): {ad: Ad | undefined; adBreak: AdBreak | undefined} => {
  const adBreak = adSession?.info.findAdBreakInPosition(position);
  return {adBreak, ad: adSession?.info.findAdInPosition(position, adBreak)};
};

/** The stream's positions as the viewer sees them: without ads, or within the ad that plays. */
export const toViewerPositions = (
  adSession: AdSession,
  position: number,
  {beginPosition = 0, endPosition = 0}: PlaybackParameters,
): PlaybackParameters => {
  const {info, sessionId} = adSession;
  const {ad} = findAd(adSession, position);
  if (ad) {
    return {
      ad,
      adSessionId: sessionId,
      beginPosition: 0,
      endPosition: ad.duration,
      duration: ad.duration,
      position: position - Math.floor(ad.timeOffset),
    };
  }
  const begin = info.mapToUserPosition(beginPosition);
  const end = info.mapToUserPosition(endPosition - beginPosition);
  return {
    ad: undefined,
    adSessionId: undefined,
    beginPosition: begin,
    endPosition: end,
    position: info.mapToUserPosition(position),
    duration: end - begin,
  };
};

/** What is left of the granted controls at that position. */
export const limitByAds = (
  granted: PlaybackLimitations | undefined,
  adSession: AdSession | undefined,
  position: number,
  isWindingBack: boolean,
): PlaybackLimitations => {
  const {ad, adBreak} = findAd(adSession, position);
  const ads: PlaybackLimitations = {
    adBreak:
      ad && adBreak ? {currentAdIndex: adBreak.ads.indexOf(ad), numberOfAds: adBreak.ads.length} : undefined,
    adBreaksRanges: adSession?.info.adBreaksRanges,
  };
  if (ad && isWindingBack) {
    return {...granted, allowRestart: false, ...ads};
  }
  if (ad && !ad.isSkippable) return {allowRestart: false, ...ads};
  return {...granted, ...ads};
};
