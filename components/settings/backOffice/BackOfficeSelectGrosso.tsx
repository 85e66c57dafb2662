/*
 * Shows the back offices as a popup grid of three columns, with names in upper case and the
 * current one marked as selected. A press hands its code to onChoose.
 */
import {useTranslation} from 'react-i18next';
import {SelectionPopup} from '@/components/kit/selectors';
import {useLocalized} from '@/i18n';
import type {BackOfficeSelectViewProps} from './BackOfficeSelectProps';

/**
 * Must stay the default export, since the loader in BackOfficeSelect reads that one.
 */
export default function BackOfficeSelectGrosso(props: BackOfficeSelectViewProps) {
  const {backOffices, visible, currentCode, onChoose, onClose} = props;
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const options = backOffices.map(({code, name}) => ({
    key: code,
    text: toUpperCase(name),
    selected: code === currentCode,
    onPress: () => onChoose(code),
  }));
  return (
    <SelectionPopup
      visible={visible}
      title={t('common.backoffice')}
      columnCount={3}
      buttonWidth={320}
      sections={[{options, separator: true}]}
      onClose={onClose}
      popupProps={{width: 1200, negativeLabel: t('common.close')}}
    />
  );
}
