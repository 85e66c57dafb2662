/*
 * Draws one button of the pagination bar, either an arrow or a page number, and reports the page
 * it leads to. The target comes from getTargetPage, which keeps it within the existing pages, so
 * the press handler gets a page number and need not know the button's type. Focus is the button's
 * own state, while the selection comes from the bar.
 */
import {useState} from 'react';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useRtl} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getTargetPage, NavigationButtonType} from './paging';

const size = isBigScreen ? 60 : 34;

/** These are not mirrored: the second is for right-to-left layouts. */
const arrows: Partial<Record<NavigationButtonType, [ltr: IconType, rtl: IconType]>> = {
  [NavigationButtonType.Decrement]: [IconType.LT, IconType.GT],
  [NavigationButtonType.DecrementExtra]: [IconType.DoubleLT, IconType.DoubleGT],
  [NavigationButtonType.Increment]: [IconType.GT, IconType.LT],
  [NavigationButtonType.IncrementExtra]: [IconType.DoubleGT, IconType.DoubleLT],
};

/**
 * The arrow's borders are there from the start, but transparent. Focus then only colours the lower
 * one, and the icon does not move; the upper one keeps it centred.
 */
const stylesUpdater = new StylesUpdater(({table, button: {primary}}) => {
  const fill = primary.background.focused;
  return createStyles({
    button: {...defaultStyles.noOutline, height: size, alignItems: 'center', justifyContent: 'center'},
    arrow: {
      width: isBigScreen ? 0.75 * size : size,
      borderBottomWidth: 4,
      borderTopWidth: 4,
      borderColor: 'transparent',
    },
    focusedArrow: isBigScreen ? {borderBottomColor: fill} : {},
    number: {
      minWidth: size,
      borderRadius: size / 2,
      borderWidth: isBigScreen ? 4 : 1,
      borderColor: table.borderCell,
    },
    selected: isBigScreen ? {borderWidth: 6, borderColor: fill} : {},
    filled: {backgroundColor: fill, borderColor: fill},
    text: {color: table.text},
    textOnFill: {color: primary.text.focused},
  });
});

interface Props {
  type: NavigationButtonType;
  /** For `Page`: the page that the button stands for. */
  currentPage: number;
  total: number;
  pressHandler: (page: number) => void;
  isSelected?: boolean | undefined;
}

export function NavigationButton({type, currentPage, total, pressHandler, isSelected = false}: Props) {
  const styles = useStyles(stylesUpdater);
  const [isFocused, setFocused] = useState(false);
  // At either end the arrows stay pressable and lead to the page already shown: Increment on page
  // 10 of 10 gives 10.
  const target = getTargetPage(type, currentPage, total);
  const isRtl = useRtl();
  // Only the four arrow types have an entry. For First, Page and Last this is undefined, which
  // makes the button show a number.
  const arrow = arrows[type]?.[isRtl ? 1 : 0];
  // On big screens the fill marks the focus and a thicker border the selected page; on touch
  // screens the fill marks the selected page.
  const isFilled = isBigScreen ? isFocused : isSelected;
  // Later styles win, so a selected number that is also focused takes its border colour from the
  // fill.
  const look = arrow
    ? [styles.arrow, isFocused && styles.focusedArrow]
    : [styles.number, isSelected && styles.selected, isFilled && styles.filled];
  return (
    <Interactive
      testID={`button_page_${arrow ? type : target}`}
      style={[styles.button, look]}
      onFocusStateChanged={setFocused}
      onPress={() => pressHandler(target)}
    >
      {arrow ? (
        <Icon type={arrow} size={dimensions.icon.xxsmall} color={styles.text.color} />
      ) : (
        <ZelvoText textType={TextType.PagerButton} style={isFilled ? styles.textOnFill : styles.text}>
          {String(target)}
        </ZelvoText>
      )}
    </Interactive>
  );
}
NavigationButton.displayName = 'NavigationButton';
