/*
 * Keeps the diagnostic settings hidden until the PIN is entered. A single state drives it all: the
 * button leads from hidden to asking, the keypad's answer to shown or wrongPin, and closing the
 * keypad or leaving the screen back to hidden.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useOnStackBlurred} from '@/components/kit/focus';
import {PinKeyboard} from '@/components/kit/parentalControl/PinKeyboard';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {mw} from '@/mw/mw';
import {SettingsZvfdOverride} from './overrides/SettingsZvfdOverride';
import {SettingsBrandingSelector} from './SettingsBrandingSelector';

export function SettingsDiagnosticsOptions() {
  const {t} = useTranslation();
  // In wrongPin the keypad stays open with an error, so another try can follow.
  const [state, setState] = useState<'hidden' | 'asking' | 'wrongPin' | 'shown'>('hidden');
  const isShown = state === 'shown';
  // The settings stay mounted behind the other tabs, and whoever comes back to them need not know the PIN.
  useOnStackBlurred(() => setState('hidden'));
  // Branding needs only the PIN, while the override section also needs its flag in the
  // configuration.
  return (
    <>
      <SettingsClickableOptionContent
        title={t('diagnostics.title')}
        buttonLabel={t(isShown ? 'diagnostics.hide' : 'diagnostics.show')}
        onPress={() => setState(isShown ? 'hidden' : 'asking')}
      />
      <PinKeyboard
        visible={state === 'asking' || state === 'wrongPin'}
        title={t('diagnostics.enterPin')}
        message={state === 'wrongPin' ? t('diagnostics.enterPinError') : ''}
        onSubmit={pin => setState(pin === mw.configuration.diagnosticsOptionsPin ? 'shown' : 'wrongPin')}
        onClose={() => setState('hidden')}
      />
      {isShown && <SettingsBrandingSelector />}
      {isShown && mw.configuration.isEnabledZvfdOverride && <SettingsZvfdOverride />}
    </>
  );
}
