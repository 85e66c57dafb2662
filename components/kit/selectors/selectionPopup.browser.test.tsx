/*
 * Drives the selection popup and the filter and sort pickers in a real browser by key presses,
 * then checks focus, geometry and callbacks. The platform import stands first because modules such
 * as SortOrderSelect read platform constants while they load. Each test puts what it mounts into
 * the shared view, which is unmounted afterwards, so a test that mounts nothing would break the
 * cleanup.
 */
import '@/testing/platforms/stbbrowser';
import {View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {RecordingsFilter, SortVodBy, VodFilter} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {
  createRecordingsFilterOptions,
  createVodFilterOptions,
  FilterSelect,
  SelectionPopup,
  VodSortOrderSelect,
  type SelectionPopupProps,
} from '.';

let view: Awaited<ReturnType<typeof mount>>;
// Vitest takes a function returned from beforeEach as a cleanup step; void drops whatever
// installMw returns.
beforeEach(() => void installMw({configuration: {}}));
afterEach(() => view.unmount());

const find = (id: string): HTMLElement | null => document.querySelector(`[data-testid="${id}"]`);
/**
 * A missing element is measured as the body, so a wrong id shows up as a failed comparison and not
 * as an exception.
 */
const getBox = (id: string): DOMRect => (find(id) ?? document.body).getBoundingClientRect();
/**
 * checkVisibility covers the modal and its ancestors. The second check starts at the first button,
 * so it also catches a transparent box between the two.
 */
const isSeen = () => find('modal')?.checkVisibility({opacityProperty: true}) === true && !isTransparent();
const isTransparent = () => {
  // Opacity is not inherited in computed styles, so each ancestor has to be asked. Without a first
  // button the loop does not run and the answer is false.
  for (let element = find('button_first'); element; element = element.parentElement) {
    if (getComputedStyle(element).opacity === '0') return true;
  }
  return false;
};

/** Goes down to the buttons of the dialog, then along them. */
const pressButton = async (id: string) => {
  // Four presses at most, so a button that cannot be reached ends in the failed expectation below
  // and not in an endless loop. From OK the way leads to the right, since the dialog's actions
  // stand side by side.
  for (let count = 0; count < 4 && getFocusedID() !== id; count++) {
    press(getFocusedID() === 'button_ok' ? 'ArrowRight' : 'ArrowDown');
  }
  expect(getFocusedID()).toBe(id);
  await userEvent.keyboard('{Enter}');
};

describe('a selection popup', () => {
  // The second text is far longer than the others, so equal widths cannot come about by chance.
  const texts = ['first', 'a rather long second', 'third', 'fourth'];
  const open = async (props: Partial<SelectionPopupProps> = {}) => {
    const sections = [{options: texts.map(text => ({text}))}];
    const draw = (visible: boolean) => (
      <DialogPage>
        <ZelvoButton text="opener" />
        <SelectionPopup visible={visible} sections={sections} {...props} />
      </DialogPage>
    );
    // Mounted closed first, so that the opener can hold the focus before the popup takes it. The
    // returned draw lets a test close the popup again.
    view = await mount(draw(false));
    await view.render(draw(true));
    await waitFor(() => expect(find('modal')).not.toBeNull());
    return draw;
  };

  it('is seen once its buttons are all as wide as the widest, and gives the focus back', async () => {
    const draw = await open();
    await waitFor(() => expect(isSeen()).toBe(true));
    // Rounding keeps fractions of a pixel from counting as different widths. A button's id is its
    // text with underscores for spaces.
    const widths = texts.map(text => Math.round(getBox(`button_${text.replaceAll(' ', '_')}`).width));
    expect(new Set(widths).size).toBe(1);
    expect(getFocusedID()).toBe('button_first');
    await view.render(draw(false));
    await waitFor(() => expect(getFocusedID()).toBe('button_opener'));
  });

  it('sets its buttons in columns', async () => {
    await open({columnCount: 3, buttonWidth: 200, buttonMargin: 10});
    const [first, third, fourth] = ['first', 'third', 'fourth'].map(name => getBox(`button_${name}`));
    // Three columns of 200 have two gaps between them, each twice the margin of 10, hence 4 * 10.
    // The fourth button wraps to the left edge, one margin below the first row.
    expect(third && first && third.right - first.left).toBeCloseTo(3 * 200 + 4 * 10, 0);
    expect([fourth?.left, fourth?.top]).toEqual([first?.left, (first?.bottom ?? 0) + 10]);
  });

  it('goes to its buttons before what its caller draws', async () => {
    await open({
      sections: [
        {type: 'custom', renderSection: index => <ZelvoButton text={`custom ${index}`} />},
        {options: [{text: 'first'}]},
      ],
    });
    // The custom button comes first on the screen, yet the focus starts on the option; the custom
    // one is reached by going up.
    expect(getFocusedID()).toBe('button_first');
    press('ArrowUp');
    expect(getFocusedID()).toBe('button_custom_0');
  });
});

describe('a filter', () => {
  const chosen: VodFilter[] = [];
  const open = async () => {
    // Emptied in place, because the array is shared by the whole group and the callback pushes
    // into it.
    chosen.splice(0);
    view = await mount(
      <DialogPage>
        <FilterSelect
          filterOptions={createVodFilterOptions()}
          onFilterSelected={filter => void chosen.push(filter)}
        />
      </DialogPage>,
    );
    await reopen();
  };
  // Relies on the focus being back on the filter's own button after the dialog has closed, as
  // Enter goes to whatever is focused.
  const reopen = async () => {
    await userEvent.keyboard('{Enter}');
    await waitFor(() => expect(getFocusedID()).toBe('button_seen'));
    expect(find('modal_filter')).not.toBeNull();
  };
  const isClosed = () => waitFor(() => expect(find('modal_filter')).toBeNull());
  const confirm = async (id: string) => {
    await pressButton(id);
    await isClosed();
  };

  it('changes only when the marked option is confirmed', async () => {
    await open();
    await userEvent.keyboard('{Enter}');
    await confirm('button_cancel');
    await reopen();
    // The mark set before Cancel is gone by now, so OK reports all and not seen.
    await confirm('button_ok');
    await reopen();
    await userEvent.keyboard('{Enter}');
    press('Escape');
    await isClosed();
    // Escape reported nothing, but unlike Cancel it kept the mark: the next OK, with no new
    // choice, reports seen.
    expect(chosen).toEqual([VodFilter.all]);
    await reopen();
    await confirm('button_ok');
    expect(chosen).toEqual([VodFilter.all, VodFilter.seen]);
  });
});

it.each([
  {isKeepFromExpiringEnabled: true, filters: Object.values(RecordingsFilter)},
  {isKeepFromExpiringEnabled: false, filters: []},
])('recordings have the filters $filters', async ({isKeepFromExpiringEnabled, filters}) => {
  // Replaces the configuration from beforeEach, and must run before the options are created, since
  // their number depends on it.
  installMw({configuration: {isKeepFromExpiringEnabled}});
  expect(createRecordingsFilterOptions().map(({filter}) => filter)).toEqual(filters);
  // An empty view, there just to give afterEach something to unmount.
  view = await mount(<View />);
});

it.each([
  {enabledRelevanceSorting: true, count: 5},
  {enabledRelevanceSorting: false, count: 4},
])('titles are sorted in $count ways', async ({enabledRelevanceSorting, count}) => {
  installMw({configuration: {enabledRelevanceSorting}});
  const onSortOrderSelected = vi.fn();
  view = await mount(
    <DialogPage>
      <VodSortOrderSelect
        supportedSortOptions={[SortVodBy.title, SortVodBy.relevance, SortVodBy.productionYear]}
        currentSortOrder={{type: SortVodBy.title, ascending: false}}
        onSortOrderSelected={onSortOrderSelected}
      />
    </DialogPage>,
  );
  // The closed picker's button carries the label of the current order, title descending.
  expect(getFocusedID()).toBe('button_z_-_a');
  await userEvent.keyboard('{Enter}');
  await waitFor(() => expect(getFocusedID()).toBe('button_a_-_z'));
  await settle();
  // The options plus two more buttons, which are the dialog's own actions: 5 + 2 with relevance, 4
  // + 2 without.
  expect(document.querySelectorAll('[data-testid=modal] [data-testid^=button_]')).toHaveLength(count + 2);
  // Enter only marks the focused option; the callback is expected after OK.
  await userEvent.keyboard('{Enter}');
  await pressButton('button_ok');
  expect(onSortOrderSelected).toHaveBeenCalledWith({type: SortVodBy.title, ascending: true});
});
