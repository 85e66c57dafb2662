import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    button: {
      minWidth: dimensions.toggleSwitch.width,
      // The fill of a secondary button alone hardly shows on the screen's background.
      ...(isMobile && {borderWidth: 1, borderColor: settingsScreen.note}),
    },
  }),
);

/** The button at the end of a row. */
export function SettingsButton({style, ...props}: ZelvoButtonProps) {
  const styles = useStyles(stylesUpdater);
  const theme = isMobile ? ZelvoButtonTheme.Secondary : undefined;
  return <ZelvoButton theme={theme} {...props} style={[styles.button, style]} />;
}
