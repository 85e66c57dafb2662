import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {isPinSet} from '@/mw/customer/isPinSet';
import {PinState} from '@/mw/customer/PinState';
import {useProfileSettings} from '../useProfileSettings';

const TAG = 'SettingsPinScreen';

/** The PIN of the current profile and its protection. A first PIN is stored before any state that relies on it. */
export function useProfilePin() {
  const {shown, isStoring, store} = useProfileSettings();
  const [outcome, setOutcome] = useState<'changed' | 'failed' | undefined>(undefined);
  const fail = (failureText: string) => (error: unknown) => {
    Log.error(TAG, failureText, error);
    setOutcome('failed');
  };

  const changePin = (pin: string) =>
    void store({}, async profile => {
      if (!profile) return;
      const isFirst = !isPinSet(profile.pinState);
      await profile.setPin(pin);
      if (isFirst) await profile.setPinState(PinState.ProfilePinNotRequired);
      setOutcome('changed');
    }).catch(fail('Set new pin error'));
  const protect = (isProtected: boolean) => {
    const pinState = isProtected ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired;
    // A PIN that could not be stored would lock everybody out.
    void store({pinState}, async profile => {
      if (profile && isPinSet(profile.pinState)) await profile.setPinState(pinState);
    }).catch(fail('Set is pin required error'));
  };

  return {
    pinSet: isPinSet(shown.pinState),
    pinRequired: shown.pinState === PinState.ProfilePinRequired,
    outcome: isStoring ? undefined : outcome,
    clearOutcome: () => setOutcome(undefined),
    changePin,
    protect,
  };
}
