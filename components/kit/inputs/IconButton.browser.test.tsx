import '@/testing/platforms/stbbrowser';
import {View} from 'react-native';
import {afterEach, expect, it} from 'vitest';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {IconButton} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

const look = {iconComponent: <View />, buttonSize: 60, menuIconSelectionBorderSize: 5};

it('is named after what it does and rings what is selected, with a disc for the focus', async () => {
  view = await mount(
    <DialogPage>
      <IconButton {...look} />
      <IconButton {...look} description="Show  All" selected />
      <IconButton {...look} description="Show all" testID="Consent" selected />
    </DialogPage>,
  );
  const ids = [getFocusedID()];
  for (let count = 0; count < 2; count++) {
    press('ArrowDown');
    ids.push(getFocusedID());
  }
  expect(ids).toEqual(['button_icon', 'button_show_all', 'button_consent']);
  await settle();
  const parts = [...document.querySelectorAll('[data-testid^=button_]')].map(
    ({childElementCount}) => childElementCount,
  );
  expect(parts).toEqual([1, 2, 3]);
});
