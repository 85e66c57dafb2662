import {memo, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useChangeEffect} from '@/foundation/hooks';
import {isMobileBrowser, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {formatRentalDuration} from '../../shared/texts/durations';
import type {MakeOrderProps} from './MakeOrder';
import {HeadCellType, Table, type TableColumn} from './Table';

const {icon, margins, table} = dimensions;
const collapsedRows = isPhone ? 2 : 7;

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    row: {height: table.separator, marginVertical: table.rowOffset},
    toggle: {
      flexDirection: 'row',
      alignSelf: 'center',
      alignItems: 'center',
      gap: margins.small,
      padding: margins.small,
    },
    form: {gap: margins.small, marginVertical: margins.large},
    landscape: {marginHorizontal: 2 * margins.huge},
    icon: defaultColors.icon,
  }),
);

const columns: TableColumn<{id: number; name: string}>[] = [
  {
    head: 'payments.order.assetsList.number',
    width: 70,
    type: HeadCellType.Default,
    content: ({index}) => index + 1,
  },
  {head: 'payments.order.assetsList.header', type: HeadCellType.Left, content: ({row}) => row.name},
];

export const MakeOrderPiccolo = memo(function MakeOrderPiccolo({
  title,
  duration = 0,
  assets,
  parentScrollViewRef,
  style,
  children,
}: MakeOrderProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {size, orientation} = useScreenInfo();
  const [isExpanded, setExpanded] = useState(false);
  const formTop = useRef(0);
  // The keyboard of a mobile browser makes the screen lower: the card's fields stay in view.
  useChangeEffect(() => {
    if (isMobileBrowser) parentScrollViewRef?.current?.scrollTo({y: formTop.current});
  }, [size.height]);

  const inset = isTablet && orientation.isLandscape && styles.landscape;
  const rows = (isExpanded ? assets : assets.slice(0, collapsedRows)).map((name, id) => ({id, name}));
  return (
    <View style={style}>
      <PaymentText centered textType={TextType.Title}>
        {title}
      </PaymentText>
      {assets.length > 1 && (
        <View style={inset}>
          <Table
            data={rows}
            tableConfig={columns}
            page={1}
            pageSize={9}
            separator={false}
            rowStyle={styles.row}
          />
          {assets.length > collapsedRows && (
            <Interactive onPress={() => setExpanded(!isExpanded)} style={styles.toggle}>
              <PaymentText textType={TextType.Subhead}>
                {t(isExpanded ? 'payments.dialog.seeLess' : 'payments.dialog.seeMore')}
              </PaymentText>
              <Icon
                type={isExpanded ? IconType.ArrowUpBold : IconType.ArrowDownBold}
                size={icon.micro}
                color={styles.icon}
              />
            </Interactive>
          )}
        </View>
      )}
      <View
        style={[styles.form, inset]}
        onLayout={({nativeEvent}) => {
          formTop.current = nativeEvent.layout.y;
        }}
      >
        {children}
        {duration > 0 && (
          <PaymentText centered textType={TextType.DialogMessage}>
            {formatRentalDuration(duration, t)}
          </PaymentText>
        )}
      </View>
    </View>
  );
});
