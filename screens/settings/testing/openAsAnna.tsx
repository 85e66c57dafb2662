import type {ReactNode} from 'react';
import {View} from 'react-native';
import {afterEach, beforeAll, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {signIn} from '@/components/kit/profiles/testing/signIn';

/** Signs the test file in to Anna's account, at an operator of its own; answers the way to show a screen. */
export function openAsAnna(run: string, profile = 'Anna') {
  beforeAll(() => signIn(run, profile).then(() => {}));
  afterEach(() => void vi.restoreAllMocks());
  return async (screen: ReactNode): Promise<void> => {
    const view = await mount(
      <DialogPage>
        <ParentalControlProvider>
          <View style={{width: innerWidth, height: innerHeight}}>{screen}</View>
        </ParentalControlProvider>
      </DialogPage>,
    );
    onTestFinished(view.unmount);
  };
}
