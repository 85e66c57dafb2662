/*
 * Decides whether the banner is drawn at all: off mobile platforms, or with visible set to false,
 * the dynamically imported view is never mounted. The other props pass through unchanged.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isMobile} from '@/foundation/platform';
import type {AppStoreBannerProps} from './AppStoreBannerPiccolo';

const AppStoreBannerPiccolo = loadOnDemand(async () => (await import('./AppStoreBannerPiccolo')).default);

/** Asks the users of mobile browsers to install the application. */
export const AppStoreBanner = ({
  visible = true,
  ...props
}: AppStoreBannerProps & {visible?: boolean | undefined}) =>
  isMobile && visible ? <AppStoreBannerPiccolo {...props} /> : null;

export default AppStoreBanner;
