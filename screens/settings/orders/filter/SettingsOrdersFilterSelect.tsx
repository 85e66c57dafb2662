/*
 * Lets the customer pick one order filter, in a popup on big screens and in a modal list
 * elsewhere. Both draw their options from useOptions and report through the same callbacks. They
 * differ in when they report: the popup collects a choice and hands it over on Apply, while the
 * list passes its change on directly.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {popupDefaultActions} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors/SelectionPopup';
import {ordersScreenPostProcess} from '@/components/payments/title/order/orderLabels';
import {isBigScreen} from '@/foundation/platform';
import {orderFilters, SettingsOrdersFilterOptionsKeys, type OrdersFilter} from './filterOptions';

interface Props {
  modalVisible: boolean;
  /** The current filter. */
  searchField: OrdersFilter;
  onModalApply: (filter: OrdersFilter) => void;
  onModalClosed: () => void;
}

/**
 * Options follow the order of orderFilters, with the filter itself as both key and value.
 */
function useOptions() {
  const {t} = useTranslation();
  return orderFilters.map(key => ({
    key,
    value: key,
    label: t(SettingsOrdersFilterOptionsKeys[key], ordersScreenPostProcess),
  }));
}

function FilterPopup({searchField, onModalApply, onModalClosed}: Props) {
  const {t} = useTranslation();
  // A draft: moving between options changes nothing outside until Apply. The prop sets only the
  // initial value, so a later change of it would not arrive here by itself.
  const [choice, setChoice] = useState(searchField);
  const options = useOptions().map(({key, label}) => ({
    key,
    text: label,
    selected: key === choice,
    isSelected: key === choice,
    onPress: () => setChoice(key),
  }));
  return (
    <SelectionPopup
      visible
      title={t('search.filters')}
      columnCount={3}
      buttonWidth={520}
      sections={[{options}]}
      popupProps={{
        width: 1740,
        actions: popupDefaultActions,
        positiveLabel: t('common.apply'),
        negativeLabel: t('common.close'),
        onPositive: () => onModalApply(choice),
        onNegative: onModalClosed,
        onModalClose: onModalClosed,
      }}
    />
  );
}

function FilterSheet({modalVisible, searchField, onModalApply, onModalClosed}: Props) {
  const {t} = useTranslation();
  return (
    <ModalSelect
      visible={modalVisible}
      title={t('search.filters')}
      options={useOptions()}
      value={searchField}
      selectedOptionIcon={IconType.Check}
      onChange={onModalApply}
      onClose={onModalClosed}
    />
  );
}

/**
 * The popup is mounted only while visible, so a draft that was closed without applying is gone at
 * the next opening. The key also starts a new draft when the filter changes.
 */
export const SettingsOrdersFilterSelect = (props: Props) =>
  isBigScreen ? (
    props.modalVisible && <FilterPopup key={props.searchField} {...props} />
  ) : (
    <FilterSheet {...props} />
  );
SettingsOrdersFilterSelect.displayName = 'SettingsOrdersFilterSelect';
