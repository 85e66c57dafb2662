/*
 * Works out once, at load, which build platform the device belongs to; getPlatformFeatures uses it
 * unless the caller names another. It also passes on the general environment and the brand's
 * enumerations, so that importers need one module only.
 */
import {
  isAmazonFireTV,
  isAndroid,
  isAndroidLauncher,
  isATV,
  isIOS,
  isMobile,
  isTizen,
  isTVOS,
  isVidaa,
  isWeb,
  isWebOS,
} from '@/foundation/platform';
import {brandBuildConfig, BuildPlatform, type PlatformFeatures} from '@/packages/brand/current';

export * from '@/foundation/environment';
export {
  AccountRegistrationType,
  AuthenticationType,
  brandBuildConfig,
  BuildPlatform,
  PurchaseFlowType,
  ReleaseTrack,
} from '@/packages/brand/current';

const findPlatform = (): BuildPlatform | undefined => {
  // A television can carry several flags at once, so the narrower ones are tested before
  // AndroidTv.
  if (isAndroid) {
    if (!isATV) return BuildPlatform.Android;
    if (isAndroidLauncher) return BuildPlatform.AndroidLauncher;
    return isAmazonFireTV ? BuildPlatform.AmazonFireTV : BuildPlatform.AndroidTv;
  }
  if (isIOS) return isTVOS ? BuildPlatform.tvOS : BuildPlatform.iOS;
  // Neither native nor web: the platform stays undefined, and its features are then empty.
  if (!isWeb) return undefined;
  if (isTizen) return BuildPlatform.Tizen;
  if (isWebOS) return BuildPlatform.WebOS;
  return isVidaa ? BuildPlatform.Vidaa : BuildPlatform.Web;
};

/** The platform that this device's build was made for. */
export const platform = findPlatform();

/** What the brand enables on a platform; nothing where it says nothing. */
export const getPlatformFeatures = (of: BuildPlatform | undefined = platform): PlatformFeatures =>
  (of && brandBuildConfig.platforms[of]?.features) ?? {};

export const appName = isMobile ? brandBuildConfig.name.mobile : brandBuildConfig.name.bigScreen;
