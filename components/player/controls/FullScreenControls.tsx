/*
 * Offers the buttons for entering and leaving full screen, each shown by its own visibility flag
 * and wired to its own handler.
 */
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PlayerButton} from './PlayerButton';
import type {PlayerControlsProps} from './playerControls';

const {small, xxsmall} = dimensions.icon;
const styles = createStyles({button: isBigScreen ? {} : {width: small, height: small}});
/**
 * On big screens the button derives its size from the icon; elsewhere a smaller icon sits in a
 * fixed square, which overrides the button's own height.
 */
const look = {iconSize: isBigScreen ? small : xxsmall, style: styles.button};

export const FullScreenControls = ({buttonsVisibility, handlers}: PlayerControlsProps) => (
  <>
    {buttonsVisibility.backFromFullscreen && (
      <PlayerButton
        {...look}
        testID="fullscreen_back"
        icon={IconType.FullscreenBack}
        onPress={handlers.fullScreenBackHandler}
      />
    )}
    {buttonsVisibility.fullscreen && (
      <PlayerButton
        {...look}
        testID="fullscreen"
        icon={IconType.FullScreen}
        onPress={handlers.fullScreenHandler}
      />
    )}
  </>
);
