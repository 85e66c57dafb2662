import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({button: {minWidth: dimensions.toggleSwitch.width}});

/** The button at the end of a row. */
export const SettingsButton = ({style, ...props}: ZelvoButtonProps) => (
  <ZelvoButton
    theme={isMobile ? ZelvoButtonTheme.Secondary : undefined}
    {...props}
    style={[styles.button, style]}
  />
);
