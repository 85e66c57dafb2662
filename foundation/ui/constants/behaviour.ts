export const scrollAnimationDuration = 200;
export const opacityAnimationDuration = 200;
export const showButtonAnimationLength = 200;
export const hideButtonAnimationLength = 100;

/** Milliseconds between two reports of a moving pointer. */
export const defaultThrottle = 100;

export const commonAnimationStyles = {};
/** Appended to every animated list of transforms. */
export const commonAnimationTransforms: [] = [];

/** Seconds until the player's overlay hides by itself. */
export const playerOverlayConfig = {hideTimeout: 5, vodHideTimeout: 5} as const;

/** Milliseconds before the end of a live event that count as its end. */
export const rangeCloseToEndOfLiveEvent = 60_000;

export const defaultPageSize = 20;
export const MAX_LOGIN_USERNAME_LENGTH = 254;

/** Agreed with the UX manager: it serves texts only for a version that it knows. */
export const translationsVersion = '1';

export const featureFlags: Readonly<Record<'wrapAround' | 'channelLists' | 'blurInMobileMenu', boolean>> = {
  wrapAround: true,
  channelLists: false,
  blurInMobileMenu: false,
};
