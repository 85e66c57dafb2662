import {
  NavigationContext,
  NavigationRouteContext,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import {useState, type ReactNode} from 'react';
import {expect, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DownloadContext} from '@/components/kit/icons/DownloadContext';
import {
  ParentalControlContext,
  type ParentalControl,
} from '@/components/kit/parentalControl/parentalControlContext';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {doNothing} from '@/foundation/core/functions';
import {fake} from '@/testing/fake';

export const find = (testID: string) => document.querySelector<HTMLElement>(`[data-testid="${testID}"]`);

export async function click(testID: string): Promise<void> {
  await waitFor(() => expect(find(testID), testID).not.toBeNull());
  find(testID)?.click();
}

/** Draws a hook's popups on a screen that is in front, with nothing locked unless the test says so. */
export async function mountHook<Result>(
  useHook: () => Result,
  draw: (result: Result) => ReactNode,
  locks: Partial<ParentalControl> = {},
) {
  const navigate = vi.fn();
  const navigation = fake<NavigationProp<ParamListBase>>({
    navigate,
    getParent: vi.fn(),
    isFocused: () => true,
    addListener: () => doNothing,
  });
  const control = fake<ParentalControl>({
    shouldBeCheckedForPC: () => true,
    isMediaBlocked: () => false,
    unlockMedia: async () => true,
    ...locks,
  });
  const results: Result[] = [];
  const Screen = () => {
    const result = useHook();
    results.push(result);
    return draw(result);
  };
  const Page = () => {
    const [downloadId, setDownloadId] = useState<string | undefined>(undefined);
    return (
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={{key: 'details', name: 'MediaDetail'}}>
          <ParentalControlContext value={control}>
            <DownloadContext value={{downloadId, setDownloadId}}>
              <DialogPage>
                <Screen />
              </DialogPage>
            </DownloadContext>
          </ParentalControlContext>
        </NavigationRouteContext>
      </NavigationContext>
    );
  };
  const view = await mount(<Page />);
  onTestFinished(view.unmount);
  await waitFor(() => expect(results).not.toEqual([]));
  const current = (): Result => results.reduce((_, latest) => latest);
  return {current, navigate, redraw: () => view.render(<Page />)};
}
