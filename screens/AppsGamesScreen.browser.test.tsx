import '@/testing/platforms/stbbrowser';
import {expect, it, vi} from 'vitest';
import {getFocusedID, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {installFilms} from '@/components/kit/grids/testing/films';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {expectText, showScreen} from '@/components/library/testing/showScreen';
import {mw} from '@/mw/mw';
import {AppsGamesScreen} from './AppsGamesScreen';

vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

const application = (label: string, isGame: boolean) => ({
  label,
  isGame,
  packageName: `example.${label}`,
  icon: '',
});

it('puts applications and games in rows of their own, and starts the one that has the focus', async () => {
  installFilms();
  const openNativeApplication = vi.fn(async () => {});
  const installed = [application('Chess', true), application('Radio', false), application('Golf', true)];
  Object.assign(mw.system, {openNativeApplication, getNativeApplications: async () => installed});
  await showScreen(<AppsGamesScreen />);
  await expectText('Golf');
  await waitFor(() => expect(getFocusedID()).toBe('vertical_stack'));

  for (const key of ['Enter', 'ArrowDown', 'ArrowRight', 'Enter']) {
    press(key);
    await settle();
  }
  await waitFor(() =>
    expect(openNativeApplication.mock.calls).toEqual([['example.Radio'], ['example.Golf']]),
  );
});
