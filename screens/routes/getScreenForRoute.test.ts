import {expect, it, vi} from 'vitest';
import {AppRoutes} from '@/foundation/ui/routes';
import {installMw} from '@/testing/installMw';
import {getRoutesStackForRoute} from './getScreenForRoute';

vi.mock('@/components/screen/withLayer', () => ({withLayer: (Screen: unknown) => Screen}));
vi.mock('./ScreenOnItsWay', () => ({ScreenOnItsWay: () => null}));

it('keeps a screen until the configuration has another one for its route', () => {
  const [first, again, other] = [false, false, true].map(handsFreeAuthenticationEnabled => {
    installMw({configuration: {handsFreeAuthenticationEnabled}});
    return getRoutesStackForRoute(AppRoutes.Credentials, [])[0]?.component;
  });
  expect(first).toBeDefined();
  expect(again).toBe(first);
  expect(other).not.toBe(first);
});
