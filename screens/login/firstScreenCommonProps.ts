import {STBMenuState} from '@/components/kit/contexts';
import {defaultStyles} from '@/components/kit/styling';
import {BackgroundType} from '@/components/screen/BackgroundType';
import {deviceInfo} from '@/foundation/device';
import {brandBuildConfig} from '@/packages/brand/current';

/** What the screens on which the login area opens have in common. */
export const firstScreenCommonProps = {
  style: {...defaultStyles.view, backgroundColor: 'transparent'},
  menuState: deviceInfo.isLauncher() ? STBMenuState.Above : undefined,
  shouldUnblockIdleActionsOnAppear: false,
  backgroundType: brandBuildConfig.showCredentialsScreenSplashBackground
    ? BackgroundType.SplashBackground
    : BackgroundType.AppBackground,
};
