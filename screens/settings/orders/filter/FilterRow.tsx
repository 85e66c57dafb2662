/*
 * Shows the current order filter on a button, lets the customer choose another and offers a reset
 * beside it. The filter itself belongs to the parent: it comes in as a prop and goes out through
 * onChange. The only state kept here is whether the chooser is open.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {ordersScreenPostProcess} from '@/components/payments/title/order/orderLabels';
import {isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {noFilter, SettingsOrdersFilterOptionsKeys, type OrdersFilter} from './filterOptions';
import {SettingsOrdersFilterSelect} from './SettingsOrdersFilterSelect';

const {small, medium} = dimensions.margins;
/**
 * On a phone both buttons share the row equally, and the zero minimum width lets them shrink below
 * the width of their labels.
 */
const styles = createStyles({
  row: {flexDirection: 'row', justifyContent: 'space-between', gap: small, marginBottom: medium},
  button: isPhone ? {flex: 1, minWidth: 0} : {},
});
const look = {theme: isMobile ? ZelvoButtonTheme.Secondary : ZelvoButtonTheme.Primary, style: styles.button};

export function FilterRow({
  filter,
  onChange,
}: {
  filter: OrdersFilter;
  onChange: (filter: OrdersFilter) => void;
}) {
  const {t} = useTranslation();
  const [isChoosing, setChoosing] = useState(false);
  // Each label on this row goes through the same post-processing as the other texts of the orders
  // screen.
  const label = (key: string) => t(key, ordersScreenPostProcess);
  return (
    <FocusParent style={styles.row}>
      <ZelvoButton
        {...look}
        testID="button_filter"
        text={`${label('settings.orders.filterTitle')}: ${label(SettingsOrdersFilterOptionsKeys[filter])}`}
        onPress={() => setChoosing(true)}
      />
      <SettingsOrdersFilterSelect
        modalVisible={isChoosing}
        searchField={filter}
        onModalApply={chosen => {
          // Closing is up to this row, as the chooser merely reports the choice. Without this the
          // chooser would stay open after applying.
          setChoosing(false);
          onChange(chosen);
        }}
        onModalClosed={() => setChoosing(false)}
      />
      <ZelvoButton {...look} text={label('settings.resetFilters')} onPress={() => onChange(noFilter)} />
    </FocusParent>
  );
}
