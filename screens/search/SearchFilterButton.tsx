/*
 * Opens a popup to choose the search field and reports the field once it closes. Mobile devices
 * get a select that reports a choice at once; others get a popup that holds the choice until it is
 * applied. Both report through the same callback, so closing without a choice hands back the
 * current field, and onChange has to cope with a value that has not changed.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Keyboard} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {PopupAction} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {SearchFilterOptionsKeys, searchFilters, type SearchFilterKey} from './SearchFilterKey';

interface PopupProps {
  searchField: SearchFilterKey;
  /** With the current field when nothing was chosen. */
  onModalClosed: (field: SearchFilterKey) => void;
}

function SearchFilterSelect({searchField, onModalClosed}: PopupProps) {
  const {t} = useTranslation();
  return (
    <ModalSelect
      options={searchFilters.map(key => ({key, value: key, label: t(SearchFilterOptionsKeys[key])}))}
      value={searchField}
      selectedOptionIcon={IconType.Check}
      onChange={onModalClosed}
      onClose={() => onModalClosed(searchField)}
    />
  );
}

function SearchFilterPopup({searchField, onModalClosed}: PopupProps) {
  const {t} = useTranslation();
  // Read from the prop on mounting only. The button unmounts the popup on closing, so a choice
  // that was not applied is gone at the next opening.
  const [chosen, setChosen] = useState(searchField);
  // Reports the field from before: with All current and Title marked, closing gives All and
  // applying gives Title.
  const close = () => onModalClosed(searchField);
  const options = searchFilters.map(key => ({
    key,
    text: t(SearchFilterOptionsKeys[key]),
    selected: key === chosen,
    onPress: () => setChosen(key),
  }));
  return (
    <SelectionPopup
      visible
      title={t('search.filters')}
      sections={[{options, center: true}]}
      popupProps={{
        actions: [PopupAction.POSITIVE, PopupAction.NEGATIVE],
        positiveLabel: t('common.apply'),
        negativeLabel: t('common.close'),
        onPositive: () => onModalClosed(chosen),
        onNegative: close,
        onModalClose: close,
      }}
    />
  );
}

/**
 * Chosen once when the module loads, so the component type stays the same between renders.
 */
const FieldPopup = isMobile ? SearchFilterSelect : SearchFilterPopup;

/** Chooses the field to search in. */
export function SearchFilterButton(props: {
  value: SearchFilterKey;
  onChange: (field: SearchFilterKey) => void;
}) {
  const [isOpen, setOpen] = useState(false);
  const open = () => {
    // The keyboard goes away before the select appears.
    if (isMobile) Keyboard.dismiss();
    setOpen(true);
  };
  const close = (field: SearchFilterKey) => {
    setOpen(false);
    props.onChange(field);
  };
  return (
    <>
      <ZelvoButton
        theme={ZelvoButtonTheme.Icon}
        icon={{type: IconType.FiltersSearch, size: dimensions.icon.xsmall}}
        testID="button_search_filter"
        onPress={open}
      />
      {isOpen && <FieldPopup searchField={props.value} onModalClosed={close} />}
    </>
  );
}
