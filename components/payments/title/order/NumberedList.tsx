/*
 * Draws a numbered list under a fixed header and keeps it usable by focus on a big screen. Up to
 * five items are simply shown; a longer list starts with its first five and a button, and pressing
 * the button sets isExpanded, which puts all items into a scrolling area nine rows high. The
 * header and the rows share renderCells, so their two columns line up. Scrolling follows focus: a
 * row that receives it moves the ScrollView through the shared ref.
 */
import {memo, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '../../shared/PaymentText';

export const headerHeight = 40;
const rowHeight = 55;
/**
 * Distance from the top of one row to the top of the next: 55 of height plus a top margin of 3.
 * The list's height and its scroll offsets are both counted in this step.
 */
const rowStep = 58;
const collapsedRows = 5;
const expandedRows = 9;

const stylesUpdater = new StylesUpdater(({payments, defaultColors}) =>
  createStyles({
    header: {flexDirection: 'row', alignItems: 'center', height: headerHeight},
    row: {
      ...defaultStyles.noOutline,
      flexDirection: 'row',
      alignItems: 'center',
      height: rowHeight,
      marginTop: rowStep - rowHeight,
      borderWidth: 2,
      borderRadius: 10,
      borderColor: 'transparent',
    },
    odd: {backgroundColor: payments.order.numberedList.background},
    focused: {borderColor: defaultColors.icon},
    number: {width: rowStep},
    text: {flex: 1},
  }),
);

interface Props {
  items: readonly string[];
  header: string;
  listElementStyle?: StyleProp<ViewStyle>;
}

/** The items of an order on a big screen: five at first, then nine at a time. */
export const NumberedList = memo(function NumberedList({items, header, listElementStyle}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const scrollView = useRef<ScrollView>(null);
  const [isExpanded, setExpanded] = useState(false);
  // Exactly five items do not count as long: there is no button and the rows are disabled, because
  // everything is in view already.
  const isLong = items.length > collapsedRows;
  const shown = isExpanded ? items : items.slice(0, collapsedRows);

  const renderCells = (number: string, text: string, textType: TextType) => (
    <>
      <PaymentText centered textType={textType} numberOfLines={1} style={styles.number}>
        {number}
      </PaymentText>
      <PaymentText centered textType={textType} numberOfLines={1} style={styles.text}>
        {text}
      </PaymentText>
    </>
  );
  // Priorities fall from items.length on the button to 0 on the last item. The row at index 5
  // exists only after expanding, so its preferred focus goes to the first row that the press has
  // revealed.
  return (
    <FocusParent enterStrategy="byPriority">
      <View style={[styles.header, listElementStyle]}>
        {renderCells(t('payments.order.assetsList.number'), header, TextType.CalloutSmall)}
      </View>
      <ScrollView
        ref={scrollView}
        showsVerticalScrollIndicator={false}
        style={{height: rowStep * Math.min(shown.length, expandedRows)}}
      >
        {shown.map((item, index) => (
          <Interactive
            key={index}
            disabled={!isLong}
            focusPriority={items.length - index - 1}
            hasTVPreferredFocus={index === collapsedRows}
            onFocus={(_event, options) => {
              // Keeps four rows above the focused one, the middle of nine: index 10 scrolls to (10
              // - 4) * 58 = 348.
              if (!options?.preventScroll)
                scrollView.current?.scrollTo({y: (index - Math.floor(expandedRows / 2)) * rowStep});
            }}
            style={[styles.row, index % 2 === 0 && styles.odd, listElementStyle]}
            styleFocused={styles.focused}
          >
            {renderCells(String(index + 1), item, TextType.Callout)}
          </Interactive>
        ))}
      </ScrollView>
      {isLong && !isExpanded && (
        <Interactive
          focusPriority={items.length}
          onPress={() => setExpanded(true)}
          style={styles.row}
          styleFocused={styles.focused}
          testID="button_show_more"
        >
          <PaymentText centered textType={TextType.Callout} style={styles.text}>
            {t('payments.order.assetsList.more')}
          </PaymentText>
        </Interactive>
      )}
    </FocusParent>
  );
});
