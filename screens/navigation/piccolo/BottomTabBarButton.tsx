/*
 * Draws one button of the bottom bar, an icon with a title, dimmed unless its tab is focused. The
 * button chooses between a column and a row by device and orientation, and the label picks the
 * matching style for its title.
 */
import {Pressable} from 'react-native';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MenuIconImage} from '@/components/navigation/MenuIconImage';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {useScreenInfo} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const {margins, icon, opacity} = dimensions;

/**
 * On a phone `flex: 1` ignores the content: four buttons in a bar of 400 get 100 each. On a tablet
 * each starts at the width of its content and only the spare room is shared: contents of 60 and
 * 140 in a bar of 300 become 110 and 190.
 */
const stylesUpdater = new StylesUpdater(({mainMenu, defaultColors}) =>
  createStyles({
    button: {
      ...defaultStyles.noOutline,
      // On tablets long titles take the room that short ones leave.
      ...(isPhone ? {flex: 1} : {flexGrow: 1, flexShrink: 1}),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      paddingHorizontal: margins.xsmall,
    },
    upright: {flexDirection: 'column'},
    atRest: {opacity: opacity.high},
    iconColor: defaultColors.icon,
    title: {color: mainMenu.button.text.active},
    titleBeside: {flexShrink: 1, marginStart: margins.small},
    titleUnder: {width: '100%', textAlign: 'center', marginTop: margins.xsmall},
  }),
);

type LabelProps = Pick<NavigationScreen, 'title' | 'icon'> & {focused: boolean; isUpright: boolean};

/**
 * Under the icon the title takes the full width, so that centring works. Beside it the title may
 * shrink, so a long one is cut to its single line instead of overflowing the button.
 */
function BottomTabBarLabel({title, icon: source, focused, isUpright}: LabelProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      <MenuIconImage
        source={source}
        isSelected={focused}
        iconSize={icon.xsmall}
        iconColor={styles.iconColor}
      />
      <ZelvoText
        textType={TextType.MobileTabBarLabel}
        numberOfLines={1}
        style={[styles.title, isUpright ? styles.titleUnder : styles.titleBeside]}
      >
        {title}
      </ZelvoText>
    </>
  );
}

type Props = {screen: NavigationScreen; focused: boolean; onPress: () => void};

export function BottomTabBarButton({screen, focused, onPress}: Props) {
  // A phone keeps the column in landscape too; a tablet changes over when it is turned.
  const styles = useStyles(stylesUpdater);
  // A tablet held upright has no room for its many titles beside their icons.
  const isUpright = useScreenInfo().orientation.isPortrait || isPhone;
  // The later styles override the earlier ones, so `upright` must follow `button` to replace its
  // row. The testID is made from the title shown, so renaming a menu entry changes it as well.
  return (
    <Pressable
      role="tab"
      aria-selected={focused}
      onPress={onPress}
      style={[styles.button, isUpright && styles.upright, !focused && styles.atRest]}
      testID={`button_${StringUtils.humanCaseToSnakeCase(screen.title)}`}
    >
      <BottomTabBarLabel title={screen.title} icon={screen.icon} {...{focused, isUpright}} />
    </Pressable>
  );
}
