import {inject, vi} from 'vitest';
import {awaitEvent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import '@/mw';

export const enter = (name: string): Promise<void> =>
  mw.customer.setProfile(mw.customer.profiles.find(profile => profile.name === name));

/** The whole middleware, signed in at the local operator as one of Anna's family. Answers the operator's address. */
export async function signIn(run: string, name: string): Promise<string> {
  for (const level of ['debug', 'info', 'warn', 'error', 'ta'] as const)
    vi.spyOn(Log, level).mockReturnValue();
  const operator = `${inject('operatorUrl')}/run/${run}`;
  const override = await (await fetch(`${operator}/zvfd-deploy-override.json`)).json();
  // Each device class finds it in another place.
  vi.spyOn(zvff, 'applyConfigOverrides').mockImplementation(async () => zvff.applyConfig(override));
  await populateDeviceInfo();
  await mw.initialize();
  const initialized = awaitEvent(MWEvent.initialized, mw);
  mw.customer.once(CustomerEvent.ProfileChoiceRequired, () => void enter(name));
  await mw.bo.login({username: 'anna@kavrin.example', password: 'sunflower'});
  await initialized;
  return operator;
}
