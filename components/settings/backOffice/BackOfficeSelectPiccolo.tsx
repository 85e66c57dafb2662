/*
 * Shows the back offices in a modal list with a check icon for the current one.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import type {BackOfficeSelectViewProps} from './BackOfficeSelectProps';

/**
 * Key and value are both the code and the name is only displayed, so currentCode is compared with
 * codes. The loader needs the default export.
 */
export default function BackOfficeSelectPiccolo(props: BackOfficeSelectViewProps) {
  const {backOffices, visible, currentCode, onChoose, onClose} = props;
  const {t} = useTranslation();
  return (
    <ModalSelect
      visible={visible}
      title={t('settings.backoffice')}
      options={backOffices.map(({code, name}) => ({key: code, value: code, label: name}))}
      value={currentCode}
      selectedOptionIcon={IconType.Check}
      onChange={onChoose}
      onClose={onClose}
    />
  );
}
