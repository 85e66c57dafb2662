import {useRef, useState} from 'react';
import {useProfileProperties} from '@/components/kit/mwHooks';
import {Log} from '@/foundation/core/log';
import {isPinSet} from '@/mw/customer/isPinSet';
import {PinState} from '@/mw/customer/PinState';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {useWriteQueue} from '../useWriteQueue';

const TAG = 'SettingsPinScreen';

/** The PIN of the current profile and its protection. A first PIN is stored before any state that relies on it. */
export function useProfilePin() {
  const pinState = useProfileProperties()?.pinState;
  const enqueue = useWriteQueue();
  const writing = useRef(0);
  /** The position of the switch while it is being stored. */
  const [wanted, setWanted] = useState<boolean | undefined>(undefined);
  const [isBusy, setBusy] = useState(false);
  const [outcome, setOutcome] = useState<'changed' | 'failed' | undefined>(undefined);

  const write = async (failureText: string, change: (profile: Profile) => Promise<void>) => {
    writing.current++;
    setBusy(true);
    try {
      await enqueue(async () => mw.customer.currentProfile && change(mw.customer.currentProfile));
    } catch (error) {
      Log.error(TAG, failureText, error);
      setOutcome('failed');
    }
    if (--writing.current > 0) return;
    setWanted(undefined);
    setBusy(false);
  };

  const changePin = (pin: string) =>
    void write('Set new pin error', async profile => {
      const isFirst = !isPinSet(profile.pinState);
      await profile.setPin(pin);
      if (isFirst) await mw.customer.currentProfile?.setPinState(PinState.ProfilePinNotRequired);
      setOutcome('changed');
    });
  const protect = (isProtected: boolean) => {
    setWanted(isProtected);
    void write('Set is pin required error', async profile => {
      // A PIN that could not be stored would lock everybody out.
      if (!isPinSet(profile.pinState)) return;
      await profile.setPinState(isProtected ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired);
    });
  };

  return {
    pinSet: isPinSet(pinState),
    pinRequired: wanted ?? pinState === PinState.ProfilePinRequired,
    outcome: isBusy ? undefined : outcome,
    clearOutcome: () => setOutcome(undefined),
    changePin,
    protect,
  };
}
