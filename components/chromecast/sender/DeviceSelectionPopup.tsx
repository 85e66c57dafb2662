/*
 * Offers the available receivers in a select dialog and returns the chosen device whole, not just
 * its id. The owner decides whether the dialog is visible and what a choice or a dismissal leads
 * to.
 */
import {useEffect} from 'react';
import {useTranslation} from 'react-i18next';
import {Icon, IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {Log} from '@/foundation/core/log';
import {dimensions} from '@/foundation/ui/dimensions';
import type {CastDevice} from '@/platform/chromecast/NativeChromecastModule';

interface Props {
  visible: boolean;
  devices: readonly CastDevice[];
  onDeviceChanged: (device: CastDevice) => void;
  onClose: () => void;
}

export function DeviceSelectionPopup({visible, devices, onDeviceChanged, onClose}: Props) {
  const {t} = useTranslation();
  // Devices without a name are left out of the options below, so the log is the only trace of
  // them. As an effect it runs when the list changes, not on each render.
  useEffect(() => {
    for (const {id, name} of devices)
      if (!name) Log.error('DeviceSelectionPopup', 'Cast Device ', id, ' with no name');
  }, [devices]);

  return (
    <ModalSelect
      visible={visible}
      title={t('chromecast.deviceSelectionPopup.title')}
      options={devices
        .filter(({name}) => name)
        .map(device => ({key: device.id, value: device, label: device.name}))}
      renderOptionIcon={() => <Icon type={IconType.Cast} size={dimensions.icon.xxsmall} />}
      onChange={onDeviceChanged}
      onClose={onClose}
    />
  );
}
