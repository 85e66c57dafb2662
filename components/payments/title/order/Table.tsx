/*
 * Draws rows of data under a head, both laid out by the same list of column descriptions.
 * renderCells walks the columns for the head and for each row, adds separators and widths, and
 * leaves the inside of a cell to the function it is given: translated titles for the head,
 * renderContent for the data. While loading, a spinner stands in for the whole table. The table
 * neither sorts nor pages: it draws the data it gets and passes the page number on to the columns.
 */
import {Fragment, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator, View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {defaultPageSize} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Starts at 1 so that each member is truthy. renderContent tests column.type directly, and a
 * member with the value 0 would make the texts of its column vanish.
 */
export enum HeadCellType {
  /** Centred on phones and tablets. */
  Default = 1,
  Left = 2,
}

export interface TableColumn<Item> {
  /** Translation key. */
  head?: string | undefined;
  /** `index` counts the rows, `rowIndex` the columns. */
  content: (cell: {index: number; row: Item; page: number; rowIndex: number}) => ReactNode;
  /** Absent: a share of what is left. */
  width?: number | undefined;
  /** Texts are drawn only in a column that has one. */
  type?: HeadCellType | undefined;
  textType?: TextType | undefined;
  noEllipsis?: boolean | undefined;
  noSeparator?: boolean | undefined;
}

const {icon, margins, opacity, table: sizes} = dimensions;

/**
 * Phones and tablets set rows apart by alternating backgrounds and margins, other devices by a
 * line below each row. The first data row has index 0 and takes the even style.
 */
const stylesUpdater = new StylesUpdater(({table}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      height: sizes.rowHeight,
      ...(isMobile
        ? {marginVertical: sizes.rowOffset, borderRadius: 20}
        : {borderBottomWidth: 1, borderColor: table.borderCell}),
    },
    head: {height: sizes.head, ...(isBigScreen && {borderBottomWidth: 3, borderColor: table.borderHeadCell})},
    even: isMobile ? {backgroundColor: table.secondaryBackground} : {},
    odd: isMobile ? {backgroundColor: table.background} : {},
    cell: {
      ...defaultStyles.noOutline,
      alignSelf: 'stretch',
      justifyContent: 'center',
      alignItems: isMobile ? 'center' : 'flex-start',
      paddingHorizontal: margins.small,
    },
    focusedCell: {backgroundColor: table.secondaryBackground},
    share: {flex: 1},
    left: {alignItems: 'flex-start'},
    text: {color: table.text, maxWidth: '100%'},
    centered: {textAlign: 'center'},
    separator: {
      width: 1,
      height: sizes.separator,
      opacity: opacity.low,
      backgroundColor: table.backgroundSeparator,
    },
    headSeparator: {height: '100%'},
    placeholder: {justifyContent: 'center'},
  }),
);

interface Props<Item> {
  data: readonly Item[];
  page: number;
  loading?: boolean | undefined;
  tableConfig: readonly TableColumn<Item>[];
  onRowPress?: ((row: Item) => void) | undefined;
  pageSize?: number | undefined;
  rowStyle?: StyleProp<ViewStyle>;
  separator?: boolean | undefined;
}

/**
 * The id has to be unique within data, since it serves as the React key of a row and as part of
 * its test id.
 */
export function Table<Item extends {id: string | number}>(props: Props<Item>) {
  const {
    data,
    page,
    loading,
    tableConfig,
    onRowPress,
    pageSize = defaultPageSize,
    rowStyle,
    separator = true,
  } = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Must stay below the hooks above, which have to run in every render whether or not the table is
  // loading.
  if (loading) {
    // Reserves the room of a full page so that the layout moves little when the data arrives. A
    // pageSize of 10 gives ten row heights, eleven spacings and one head.
    const height = pageSize * (sizes.rowHeight + sizes.rowSpacing) + sizes.head + sizes.rowSpacing;
    return (
      <View style={[styles.placeholder, {height}]}>
        <ActivityIndicator size={icon.medium} color={styles.text.color} />
      </View>
    );
  }

  const renderText = (text: string | number, {type, noEllipsis}: TableColumn<Item>, textType: TextType) => (
    <ZelvoText
      textType={textType}
      numberOfLines={noEllipsis ? undefined : 1}
      style={[styles.text, type !== HeadCellType.Left && styles.centered]}
    >
      {String(text)}
    </ZelvoText>
  );
  // Elements pass through untouched, but a string or number needs a column type to be drawn. The
  // typeof test lets a 0 through as the text "0", where a test for truth would lose it.
  const renderContent = (content: ReactNode, column: TableColumn<Item>) => {
    if (typeof content !== 'string' && typeof content !== 'number') return content;
    return column.type && renderText(content, column, column.textType ?? TextType.TableCell);
  };
  // Without a row it builds the head: no cell can be pressed and the separators take the full
  // height. With a row and onRowPress, each cell is a focus target of its own, and pressing any of
  // them reports the whole row.
  const renderCells = (render: (column: TableColumn<Item>, place: number) => ReactNode, row?: Item) =>
    tableConfig.map((column, place) => {
      const {width, type, noSeparator} = column;
      // Compared with undefined, so a width of 0 counts as a fixed width and not as a share.
      const style = [
        styles.cell,
        width === undefined ? styles.share : {width},
        type === HeadCellType.Left && styles.left,
      ];
      return (
        <Fragment key={place}>
          {separator && place > 0 && !noSeparator && (
            <View style={[styles.separator, !row && styles.headSeparator]} />
          )}
          {row && onRowPress ? (
            <Interactive onPress={() => onRowPress(row)} style={style} styleFocused={styles.focusedCell}>
              {render(column, place)}
            </Interactive>
          ) : (
            <View style={style}>{render(column, place)}</View>
          )}
        </Fragment>
      );
    });

  // The order of styles matters: head comes after rowStyle, so its height wins over a height given
  // there, whereas in data rows rowStyle comes last and can override the background. Titles stay
  // on one line even where the column turns the ellipsis off.
  return (
    <FocusParent rememberLastFocused>
      <View style={[styles.row, rowStyle, styles.head]}>
        {renderCells(column =>
          column.head
            ? renderText(t(column.head), {...column, noEllipsis: false}, TextType.TableHeadCell)
            : null,
        )}
      </View>
      {data.map((row, index) => (
        <View
          key={row.id}
          style={[styles.row, index % 2 === 0 ? styles.even : styles.odd, rowStyle]}
          testID={`table_row_${row.id}`}
        >
          {renderCells(
            (column, rowIndex) => renderContent(column.content({index, row, page, rowIndex}), column),
            row,
          )}
        </View>
      ))}
    </FocusParent>
  );
}
