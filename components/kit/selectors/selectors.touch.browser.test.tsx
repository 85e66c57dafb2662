/*
 * Checks by tapping, on the phone platform, that the arrow selector, the toggle and the filter
 * respond to touch. The platform import comes first so that modules loaded after it see a phone,
 * and the viewport is set to a phone's size before each test.
 */
import '@/testing/platforms/phonebrowser';
import {useState} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {find, get, tap} from '@/components/kit/inputs/testing/tap';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {VodFilter} from '@/foundation/domain';
import {ArrowSelector, createVodFilterOptions, FilterSelect, Toggle} from '.';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(() => page.viewport(390, 844));
afterEach(() => view.unmount());

it('a tap on either half of an arrow selector steps that way, and one on a toggle turns it', async () => {
  const indexes: number[] = [];
  const onPress = vi.fn();
  const Page = () => {
    const [index, setIndex] = useState(1);
    const change = (next: number) => {
      indexes.push(next);
      setIndex(next);
    };
    return (
      <DialogPage>
        <ArrowSelector availableValues={[0, 5, 10]} index={index} onChangeIndex={change} />
        <Toggle value onPress={onPress} />
      </DialogPage>
    );
  };
  view = await mount(<Page />);
  // Starting at 1, the first tap steps to 2 and the second finds the end and reports nothing. The
  // tap to the left then gives 1, so the record is 2, 1.
  for (let count = 0; count < 2; count++) await tap('button_arrow_right', 0.4);
  await tap('button_arrow_left', 0.6);
  await tap('toggle');
  expect([indexes, onPress.mock.calls.length]).toEqual([[2, 1], 1]);
});

it('a tap chooses a filter at once', async () => {
  const chosen: VodFilter[] = [];
  view = await mount(
    <DialogPage>
      <FilterSelect
        filterOptions={createVodFilterOptions()}
        onFilterSelected={filter => void chosen.push(filter)}
      />
    </DialogPage>,
  );
  await tap('button_all');
  await waitFor(() => get('modal_filter'));
  // No OK is needed here: the tap on an option both reports it and closes the dialog, whereas with
  // keys it is only marked.
  await tap('button_not_seen');
  await waitFor(() => expect(find('modal_filter')).toBeNull());
  expect(chosen).toEqual([VodFilter.notSeen]);
});
