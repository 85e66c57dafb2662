import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

/** Room on both sides of the rows of a section. */
export const listViewHorizontalSpace = isBigScreen ? margins.xxxLarge : margins.xxLarge;

export const listStyles = new StylesUpdater(({listView, settingsScreen}) => {
  const {item} = listView;
  return createStyles({
    list: {justifyContent: 'center'},
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingVertical: margins.medium,
    },
    start: {flexDirection: 'row', alignItems: 'center', flexShrink: 1},
    leftIcon: {justifyContent: 'center', marginEnd: isBigScreen ? margins.xLarge : margins.large},
    label: {color: item.label, flexShrink: 1},
    rightIcon: {justifyContent: 'center'},
    sectionTitle: {
      color: settingsScreen.mobile.list.tabletSubtitle,
      // Over the icons of the rows, which are tertiary buttons.
      marginStart: isBigScreen ? 35 : listViewHorizontalSpace,
      marginBottom: isBigScreen ? margins.medium : 0,
    },
    sectionRow: {paddingHorizontal: listViewHorizontalSpace},
    leftIconColor: item.leftIcon,
    rightIconColor: item.rightIcon,
  });
});
