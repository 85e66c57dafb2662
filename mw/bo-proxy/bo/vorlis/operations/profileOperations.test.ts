/*
 * Checks that the main profile's PIN is compared with what the sign-on holds now, using a second
 * sign-on adapter to change it behind the proxy's back.
 */
import {expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {VantorSSOAdapter} from '@/mw/sso/VantorSSOAdapter';
import {useQuerySession} from '@/testing/QuerySession';

const open = useQuerySession();

it('a PIN that another device has just changed counts at once, also for who has mistyped it before', async () => {
  await open();
  const verify = (pin: string) => boProxy.bo.verifyProfilePin(mw.customer.getProfile(), pin);
  await expect(verify('1111')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
  const otherDevice = new VantorSSOAdapter();
  await otherDevice.login();
  await otherDevice.setMasterPin('4321');
  await verify('4321');
  await otherDevice.setMasterPin('5678');
  const later = performance.now() + 61_000;
  // Later calls of performance.now() all get this one value, 61 seconds ahead, by which time the
  // replaced 4321 must be refused.
  vi.spyOn(performance, 'now').mockReturnValue(later);
  await expect(verify('4321')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
});
