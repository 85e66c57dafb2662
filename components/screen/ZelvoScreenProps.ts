import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {BigScreenHeaderProps} from '@/components/header/BigScreenHeaderProps';
import type {MobileHeaderProps} from '@/components/header/MobileHeader';
import type {STBMenuState} from '@/components/kit/contexts';
import type {BackgroundType} from './BackgroundType';
import type {AllowedOrientations, InitialOrientation} from './lockOrientation';
import type {ScreenVisibilityState} from './ScreenVisibilityState';

type Flag = boolean | undefined;

export interface ZelvoScreenProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  /** Shown inside another screen, which answers Back, locks the orientation and stops playback. */
  embedded?: Flag;
  /** Asked first; true takes the press. */
  onBackButtonPressed?: (() => boolean | null | undefined) | undefined;
  /** Once the screen is in front and its transition is over. */
  onScreenFocused?: (() => void) | undefined;
  onScreenBlurred?: (() => void) | undefined;
  onScreenVisibilityChange?: ((state: ScreenVisibilityState) => void) | undefined;
  /** On by default. */
  shouldUnblockIdleActionsOnAppear?: Flag;
  showOperatorLogo?: Flag;
  showLiveChat?: Flag;

  /** On by default. */
  stopPlaybackOnAppear?: Flag;
  onPlaybackStopped?: (() => void) | undefined;
  closeFloaterOnAppear?: Flag;
  enablePlayerStateRestoring?: Flag;

  /** Big screens: Back goes down the stack instead of up to the menu bar. */
  popStackOnBack?: Flag;
  menuState?: STBMenuState | undefined;
  showBigScreenHeader?: Flag;
  bigScreenHeaderProps?: BigScreenHeaderProps | undefined;

  /** This and all that follows is for phones and tablets. */
  hideMobileMenu?: Flag;
  /** On by default; there is a header only with `mobileHeaderProps`. */
  showMobileHeader?: Flag;
  mobileHeaderProps?: MobileHeaderProps | undefined;
  backgroundType?: BackgroundType | undefined;
  allowedOrientations?: AllowedOrientations | undefined;
  initialOrientation?: InitialOrientation | undefined;
  chromecastUIHidden?: Flag;
}
