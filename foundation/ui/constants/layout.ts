import {getValue} from '../screen';

export const RADIUS = 6;
export const WEB_ARROW_CONTAINER_WIDTH = 60;
export const WEB_ARROW_CONTAINER_HEIGHT = 60;
export const tvSafeAreaVerticalMargin = 40;
export const navigationBarHeight = 60;
export const customHeaderLeftMargin = 16;

/** Row height of the programme guide. */
export const epgItemHeight = getValue({defaultValue: 112, tablet: 88, mobile: 88});
export const eventTileDimensions = {height: {mobile: 64}} as const;

/** The tab bar before it has measured itself. */
export const initialTabBarLayout = {x: 0, y: 0, width: 0, height: 0};

export const topHorizontalContainerStyle = {position: 'absolute', top: 0, left: 0, right: 0} as const;
export const bottomHorizontalContainerStyle = {position: 'absolute', bottom: 0, left: 0, right: 0} as const;
export const rightVerticalContainerStyle = {position: 'absolute', top: 0, bottom: 0, right: 0} as const;
