/*
 * Draws the actions of the event menu as a row of icon buttons with tooltips, followed by a large
 * spinner while more is loading. Whether a mouse is in use decides the tooltips, the theme of the
 * focused button, and whether the row can scroll.
 */
import {ActivityIndicator, ScrollView, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {FloatingBubblePlacement} from '@/components/kit/tooltips/FloatingBubbleTypes';
import {Tooltip} from '@/components/kit/tooltips/Tooltip';
import {useMouseState} from '@/foundation/hooks';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getShortLabel, type EpgMenuPopupProps} from './EpgMenuAction';

const {iconSize} = dimensions.epg.detailsPopup.button;
const styles = createStyles({
  strip: {flexGrow: 0},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: dimensions.margins.small},
});

/**
 * Yields a bare colour and not a style, because the icon takes its colour as a prop.
 */
const colors = new StylesUpdater(({epgScreen}) => ({iconColor: epgScreen.grid.detailsPopup.icon}));

/** A row of icons; the one that has the focus tells its name. */
export function EpgMenuButtons({actions, loading}: Pick<EpgMenuPopupProps, 'actions' | 'loading'>) {
  const {mouseEnabled} = useMouseState();
  const {iconColor} = useStyles(colors);
  // False on other devices, where spreading it adds nothing and the button theme keeps control of
  // the icon colour.
  const tint = isTablet && {color: iconColor};
  // The key of an action must be unique and stay the same while it loads, or its button would be
  // mounted anew and lose the focus. A loading action has no press handler, so a second press
  // cannot start it again. On big screens, the first action asks for the focus.
  const row = (
    <View style={styles.row}>
      {actions.map((action, index) => (
        <Tooltip
          key={action.key}
          text={getShortLabel(action)}
          enabled={mouseEnabled}
          placement={FloatingBubblePlacement.Bottom}
        >
          <ZelvoButton
            theme={ZelvoButtonTheme.Icon}
            themeFocused={mouseEnabled ? ZelvoButtonTheme.Icon : ZelvoButtonTheme.Primary}
            icon={
              action.loading ? undefined : {type: action.icon, size: iconSize, overrideSize: true, ...tint}
            }
            text={isBigScreen ? getShortLabel(action) : undefined}

            hasTvPreferredFocus={isBigScreen && index === 0}
            onPress={action.loading ? undefined : action.onPress}
          >
            {/* A button's own spinner would cost it the focus. */}
            {action.loading && <ActivityIndicator size={iconSize} />}
          </ZelvoButton>
        </Tooltip>
      ))}
      {loading && <ActivityIndicator size="large" />}
    </View>
  );
  // A scroll view would cut off the tooltips.
  return mouseEnabled ? (
    row
  ) : (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.strip}>
      {row}
    </ScrollView>
  );
}
