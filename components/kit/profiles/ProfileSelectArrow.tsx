import {MouseAwareView} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import type {NavigationArrow} from '@/components/kit/lists/finite';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Direction} from '@/foundation/ui/constants';

export const arrowWidth = 107;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    arrow: {
      position: 'absolute',
      top: 53,
      width: arrowWidth,
      height: 200,
      alignItems: 'center',
      justifyContent: 'center',
    },
    hovered: {backgroundColor: settingsScreen.bigScreen.profileSelect.navArrow.background.focused},
  }),
);

type Props = Pick<NavigationArrow, 'direction' | 'onPress' | 'insets'>;

/** For the mouse. Left is where a line of text starts. */
export function ProfileSelectArrow({direction, onPress, insets}: Props) {
  const styles = useStyles(stylesUpdater);
  const isAtStart = direction === Direction.Left;
  return (
    <MouseAwareView
      onClick={onPress}
      style={[styles.arrow, isAtStart ? {start: insets?.left} : {end: insets?.right}]}
      hoverStyle={styles.hovered}
      testID={`button_arrow_${direction}`}
    >
      <Icon type={isAtStart ? IconType.ArrowLeftThin : IconType.ArrowRightThin} size={arrowWidth} />
    </MouseAwareView>
  );
}
ProfileSelectArrow.displayName = 'Arrow';
