import '@/testing/platforms/stbbrowser';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {Calendar, ModalSelect, type CalendarProps, type ModalSelectProps} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());
const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`);

describe('the calendar', () => {
  const date = new Date(2026, 11, 31, 20, 15);
  const onClose = vi.fn<CalendarProps['onClose']>();
  const open = async (props: Partial<CalendarProps> = {}) => {
    onClose.mockClear();
    view = await mount(
      <DialogPage>
        <Calendar visible date={date} onClose={onClose} {...props} />
      </DialogPage>,
    );
    await waitFor(() => expect(getFocusedID()).toBe('button_close'));
  };
  const readMonth = () => find('calendar_month')?.textContent;

  it.each(['Enter', 'Escape'])('left by %s, gives the date back as it was', async key => {
    await open();
    press(key);
    expect(onClose.mock.calls).toEqual([[date]]);
    expect(onClose.mock.calls[0]?.[0]).toBe(date);
  });

  it('is entered on the selected day and gives a day at its midnight', async () => {
    await open();
    press('ArrowUp');
    expect(getFocusedID()).toBe('day_31');
    press('ArrowLeft');
    press('Enter');
    expect(onClose.mock.calls).toEqual([[new Date(2026, 11, 30)]]);
  });

  it('leads to other months', async () => {
    await open();
    expect(readMonth()).toBe('December 2026');
    find('button_icon_arrow_right')?.click();
    await waitFor(() => expect(readMonth()).toBe('January 2027'));
    for (const _month of ['December', 'November']) find('button_icon_arrow_left')?.click();
    await waitFor(() => expect(readMonth()).toBe('November 2026'));
  });

  it('passes over days outside of the limits', async () => {
    await open({minDate: new Date(2026, 11, 30), maxDate: date});
    press('ArrowUp');
    for (const _day of ['30', '29']) press('ArrowLeft');
    expect(getFocusedID()).toBe('day_30');
    find('day_29')?.click();
    expect(onClose).not.toHaveBeenCalled();
  });
});

describe('a select', () => {
  const options = Array.from({length: 10}, (_, value) => ({
    key: `${value}`,
    value,
    label: `Option  Number ${value}`,
  }));
  const open = async (props: Partial<ModalSelectProps<number>>) => {
    view = await mount(
      <DialogPage>
        <ModalSelect options={options} {...props} />
      </DialogPage>,
    );
    await waitFor(() => expect(find('modal')).not.toBeNull());
  };

  it('starts at the current value and tells of choices', async () => {
    const onChange = vi.fn();
    const onClose = vi.fn();
    await open({value: 6, defaultValue: 2, onChange, onClose});
    await waitFor(() => expect(getFocusedID()).toBe('button_option_number_6'));
    for (const key of ['ArrowDown', 'Enter', 'ArrowUp', 'ArrowUp', 'Enter', 'Escape']) press(key);
    expect([onChange.mock.calls, onClose.mock.calls]).toEqual([[[7], [5]], [[6]]]);
  });

  it.each([
    [undefined, 4.5],
    [0, 4.5],
    [2, 2],
    [20, 10],
  ])('with %s rows at most shows %d', async (maxRows, rows) => {
    await open({maxRows});
    const row = find('button_option_number_0');
    const list = row?.parentElement?.parentElement;
    expect(list?.clientHeight).toBe(Math.round(rows * (row?.offsetHeight ?? 0)));
  });

  it('asks for marks only of values', async () => {
    const renderOptionIcon = vi.fn(() => null);
    await open({options: options.slice(0, 2), renderOptionIcon});
    expect(new Set(renderOptionIcon.mock.calls.flat())).toEqual(new Set([1]));
  });
});
