/*
 * Places the page between a previous and a next arrow on big screens, and returns the page alone
 * elsewhere or when there are no pages. Each arrow asks for its neighbouring page through the
 * shared helper, and tracks its own focus to pick the colour of its icon.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {FocusParent, ZelvoInteractive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {requestNeighbour, type PageNavigatorProps} from './PageNavigatorProps';

/**
 * Also the minimum height of the row, so that a short page still leaves room for the arrows.
 */
const iconSize = 118;

/**
 * Two entries are plain colours rather than styles, because the icon takes its colour as a prop.
 */
const stylesUpdater = new StylesUpdater(({easAlertModal: {navArrow}}) =>
  createStyles({
    row: {...defaultStyles.flex1, flexDirection: 'row', minHeight: iconSize},
    content: {...defaultStyles.flex1, marginHorizontal: 34},
    arrow: {...defaultStyles.noOutline, width: 68, alignItems: 'center', justifyContent: 'center'},
    disabled: {opacity: dimensions.opacity.xxlow},
    focusedColor: navArrow.icon.focused,
    color: navArrow.icon.default,
  }),
);

const Arrow = ({step, ...paging}: PageNavigatorProps & {step: -1 | 1}) => {
  const styles = useStyles(stylesUpdater);
  const [focused, setFocused] = useState(false);
  // With three pages the left arrow is disabled at index 0 and the right one at index 2; with a
  // single page both are.
  const disabled = paging.pageIndex === (step < 0 ? 0 : paging.numberOfPages - 1);
  return (
    <ZelvoInteractive
      style={styles.arrow}
      disabled={disabled}
      activeOpacity={1}
      onFocusStateChanged={setFocused}
      onPress={() => requestNeighbour(paging, step)}
      testID={step < 0 ? 'button_previous_page' : 'button_next_page'}
    >
      <View style={disabled && styles.disabled}>
        <Icon
          type={step < 0 ? IconType.ArrowLeftThin : IconType.ArrowRightThin}
          size={iconSize}
          color={focused ? styles.focusedColor : styles.color}
        />
      </View>
    </ZelvoInteractive>
  );
};

/** On big screens: an arrow on either side of the page. */
export const ArrowsPageNavigator = ({children, ...paging}: PageNavigatorProps) => {
  // Has to come before the early return, since React needs the same hooks in each render and the
  // number of pages may change between them.
  const styles = useStyles(stylesUpdater);
  if (!isBigScreen || paging.numberOfPages < 1) return children;
  return (
    <FocusParent style={styles.row}>
      <Arrow {...paging} step={-1} />
      <View style={styles.content}>{children}</View>
      <Arrow {...paging} step={1} />
    </FocusParent>
  );
};
