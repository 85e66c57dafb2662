/*
 * Pairs each device name with the platform whose build a visit loads and the options of its
 * browser context. Desktop, tablet and phone share one platform, so there the context alone tells
 * them apart.
 */
import type {BrowserContextOptions} from 'playwright';

/**
 * Stops before the Safari part, as the phone adds the word Mobile there and the tablet does not.
 */
const android = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0';
const touch = {hasTouch: true, isMobile: true};

/** The build that a device loads, and the browser that it is. */
export const devices = {
  desktop: {platform: 'web', browser: {viewport: {width: 1920, height: 1080}}},
  television: {platform: 'stbbrowser', browser: {viewport: {width: 1920, height: 1080}}},
  tablet: {
    platform: 'web',
    browser: {...touch, viewport: {width: 1180, height: 820}, userAgent: `${android} Safari/537.36`},
  },
  phone: {
    platform: 'web',
    browser: {...touch, viewport: {width: 390, height: 844}, userAgent: `${android} Mobile Safari/537.36`},
  },
} satisfies Record<string, {platform: string; browser: BrowserContextOptions}>;

export type Device = keyof typeof devices;
