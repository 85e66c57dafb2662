// Many histories: VITE_RECORDING_HISTORIES=3000 VITE_RECORDING_SEED=7 npx vitest run --project browser components/recording
import {act, isValidElement, type ComponentProps, type ElementType, type ReactNode} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {createEvent, hour} from '@/components/epg/testing/guide';
import {ErrorPopup} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PVREvent, RecordingStatus, RecordingType, RecordOption} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {range} from '@/foundation/utils';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {dice} from '@/operator/catalogue/dice';
import {installMw} from '@/testing/installMw';
import {RecordingConfigPopup} from './popups/RecordingConfigPopup';
import {useRecording} from './useRecording';

/**
 * How many random histories the last test plays, 60 unless the environment sets another number.
 */
const histories = Number(import.meta.env['VITE_RECORDING_HISTORIES'] ?? 60);
const seed = import.meta.env['VITE_RECORDING_SEED'] ?? '1';

// The clock has to be faked before `open` is called, because the server below answers through
// timers. The console is muted, as many tests provoke failures.
beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Advances the fake clock inside `act`, so that React has applied the updates before the test goes
 * on. The async variant also lets promises settle between timers.
 */
const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

/** What the hook would draw of a kind, by its inputs. */
function findDrawn<Type extends ElementType>(node: ReactNode, type: Type): ComponentProps<Type> | undefined {
  // The first match in the order of the children wins.
  if (Array.isArray(node)) return node.map(each => findDrawn(each, type)).find(Boolean);
  if (isValidElement<ComponentProps<Type>>(node) && node.type === type) return node.props;
  // Descends through `children` only. Components are not rendered, so what they would draw inside
  // themselves is not found.
  return isValidElement<{children?: ReactNode}>(node) ? findDrawn(node.props.children, type) : undefined;
}

/** A programme in view, before recordings that also change elsewhere in the application. */
const open = () => {
  // Tests change this object while requests are under way; `delay` is in milliseconds.
  const server = {isUp: true, delay: 0, recorded: new Set<string>()};
  // The delay is taken when the request is made, but `isUp` is looked at when it ends. A request
  // sent to a running server thus fails if the server goes down before the answer, and `work` sees
  // the recordings of that later moment.
  const answer = async <T,>(work: () => T) => {
    await new Promise(resolve => void setTimeout(resolve, server.delay));
    if (!server.isUp) throw new Error(ErrorType.BOServerError, 'refused');
    return work();
  };
  // Tells the listeners too, as a change made anywhere in the application would. It uses `pvr`,
  // declared further down, so it may be called only once that is set up.
  const record = ({id}: EventObject) => {
    server.recorded.add(id);
    pvr.notify(PVREvent.PVRRecordingsChanged);
  };
  const getRecordings = ({media}: RecordingsQuery) =>
    answer(() => {
      if (!(media instanceof EventObject) || !server.recorded.has(media.id)) return [];
      const recording = new RecordingObject(media.id, RecordingType.Single, '');
      return [Object.assign(recording, {event: media, status: RecordingStatus.Scheduled})];
    });
  const pvr = Object.assign(new EventEmitter<{[PVREvent.PVRRecordingsChanged]: void}>(), {
    getRecordings,
    getAvailableGuardTimes: () => ({start: [], end: []}),
    isEventNPVRAllowed: () => true,
    isSeriesNPVRAllowed: () => false,
    updateRecording: () => answer(() => {}),
    scheduleRecording: ({event}: {event?: EventObject | undefined}) =>
      answer(() => {
        // A second order for the same event fails instead of passing unnoticed.
        if (!event || server.recorded.has(event.id)) throw new TypeError('Ordered twice');
        record(event);
      }),
  });
  installMw({
    pvr,
    configuration: {
      isNPVREnabled: true,
      isKeepFromExpiringEnabled: false,
      newOrNextEpisodesRecordOption: RecordOption.New,
    },
  });

  const screen = makeScreen();
  // Fixed once, so that each object made for a number has the same start. `recorded` and `truth`
  // rely on such objects sharing one id.
  const start = Date.now() + hour;
  const programme = (number: number) => createEvent(start, start + hour, `channel${number}`);
  const hook = renderHook((event: EventObject) => useRecording(event), programme(0), screen);
  return {
    server,
    hook,
    leave: screen.blur,
    comeBack: screen.focus,
    /** Each read of the guide or the details makes another object. */
    show: (number: number) => hook.rerender(programme(number)),
    recordElsewhere: (number: number) => act(() => record(programme(number))),
    // The button that should show according to the server, whatever the hook believes.
    truth: (number: number) => (server.recorded.has(programme(number).id) ? 'PlannedSingle' : 'Record'),
    press: () => act(async () => hook.current.onPressRecordingButton()),
    pressKeyOn: (number: number) => act(async () => hook.current.onRecordKey(programme(number))),
    // A getter, so each access looks at what the hook would draw at that moment.
    get dialog() {
      return findDrawn(hook.current.renderRecordingPopups(), RecordingConfigPopup);
    },
    get error() {
      return findDrawn(hook.current.renderRecordingPopups(), ErrorPopup);
    },
    // Loading outranks the button; null means that there is no button.
    get says() {
      return hook.current.recordingStateLoading ? '…' : hook.current.recordingButtonState;
    },
  };
};

it('keeps its button on each return, whatever object the details bring', async () => {
  // The rest pattern reads the getters once and copies their values, so this `control` serves for
  // its methods only, and the button is read from the hook.
  const {hook, ...control} = open();
  await wait(1);
  expect(hook.current.recordingButtonState).toBe('Record');
  // Collects the button right after each change and again a second later. Even a brief flicker to
  // another state would add a second entry.
  const seen = new Set<unknown>();
  for (const change of [control.leave, control.comeBack, () => control.show(0)]) {
    change();
    seen.add(hook.current.recordingButtonState);
    await wait(1);
    seen.add(hook.current.recordingButtonState);
  }
  expect([...seen]).toEqual(['Record']);
  hook.unmount();
});

it('knows on the return what was recorded elsewhere, and offers it no more before it knows', async () => {
  const control = open();
  await wait(1);
  control.leave();
  control.recordElsewhere(0);
  // Set before the return, so the read it causes takes five seconds. The press falls into that
  // time and must open nothing; after six seconds the answer is there.
  control.server.delay = 5000;
  control.comeBack();
  await control.press();
  expect([control.says, control.dialog]).toEqual(['…', undefined]);
  await wait(6);
  expect(control.says).toBe('PlannedSingle');
  control.hook.unmount();
});

it('opens the dialog of a programme without a button at once, and fills it when its recordings are known', async () => {
  const control = open();
  control.recordElsewhere(1);
  control.server.delay = 2000;
  // Gives undefined when no dialog is drawn, otherwise its loading flag and the keys of its
  // actions.
  const look = () => control.dialog && [control.dialog.loading, control.dialog.actions.map(({key}) => key)];
  await control.pressKeyOn(1);
  expect(look()).toEqual([true, []]);
  await wait(3);
  expect(look()).toEqual([false, ['CancelRecording']]);

  // Closed while its recordings are still being read: the answer after two seconds must not open
  // it again.
  await control.pressKeyOn(2);
  act(() => control.dialog?.onClose());
  await wait(3);
  expect(look()).toBeUndefined();
  // With the server down the read fails, so the dialog closes and the error is shown instead.
  control.server.isUp = false;
  await control.pressKeyOn(2);
  await wait(3);
  expect(look()).toBeUndefined();
  expect(control.error?.error?.mwError).toMatchObject({type: ErrorType.BOServerError});
  control.hook.unmount();
});

it('opens no other dialog by the key before the order of the first has come through', async () => {
  const control = open();
  control.server.delay = 2000;
  await control.pressKeyOn(1);
  await wait(3);
  // Sends the order, which takes two seconds. The key pressed meanwhile does nothing; after three
  // seconds it opens a dialog that already offers to cancel.
  await act(async () => control.dialog?.onPositive());
  await control.pressKeyOn(1);
  expect(control.dialog).toBeUndefined();
  await wait(3);
  await control.pressKeyOn(1);
  await wait(3);
  expect(control.dialog?.actions.map(({key}) => key)).toEqual(['CancelRecording']);
  control.hook.unmount();
});

it('says so when a recording cannot be kept from expiring', async () => {
  const control = open();
  control.recordElsewhere(0);
  await wait(1);
  // Goes down only after the recording is known, so it is the update that fails.
  control.server.isUp = false;
  // `void` keeps `act` from awaiting the promise. The answer depends on the fake clock, which
  // moves only in the `wait` that follows.
  act(() => void control.hook.current.toggleDeleteProtection());
  await wait(1);
  expect(control.error?.error?.message).toBe('Failed to update the recording');
  control.hook.unmount();
});

it('says nothing of recordings that cannot be read, and asks again by itself', async () => {
  const control = open();
  control.server.isUp = false;
  // Each new programme causes a read that fails; the hook then shows neither a button nor an
  // error.
  for (const channel of [1, 2, 3]) {
    control.show(channel);
    await wait(2);
    expect([control.says, control.error]).toEqual([null, undefined]);
  }
  control.server.isUp = true;
  // Nothing is pressed or changed here, so the button can come only from a read the hook repeats
  // by itself.
  await wait(60);
  expect(control.says).toBe('Record');
  control.hook.unmount();
  // Unmounting must also stop the repeated reads.
  expect(vi.getTimerCount()).toBe(0);
});

// Plays random histories of twelve steps and checks after each step, and again after a pause, what
// must hold at any time. At the end the server is up and the button has to agree with it.
it('never orders twice, opens no dialog unasked, loses no button, and ends with the truth', async () => {
  // The name is all that `dice` receives, and it stands in the failure messages along with the
  // steps taken, so that a failing history can be found again.
  for (const name of range(histories).map(history => `${seed}-${history}`)) {
    const {whole, chance, one} = dice(name);
    const control = open();
    const {server, hook} = control;
    const steps: string[] = [];
    // `shown` is the number of the programme in view, `hasButton` tells whether it had a button at
    // the last look, and `isFailureDue` whether an order was made whose error may still appear.
    let shown = 0;
    let hasButton = false;
    let isFailureDue = false;
    const look = () => {
      const trace = `${name}: ${steps.join(', ')}`;
      // The `record` action confirms its dialog before it ends, so a dialog seen here opened
      // unasked.
      expect(control.dialog, trace).toBeUndefined();
      if (control.error) {
        // Failed reads must stay silent, so an error is allowed only after an order. It is then
        // closed, and another one needs another order.
        expect(isFailureDue, trace).toBe(true);
        act(() => control.error?.onClose?.());
        isFailureDue = false;
      }
      const {recordingButtonState} = hook.current;
      // A button once shown for a programme may change but not vanish, even while the server is
      // down.
      if (hasButton) expect(recordingButtonState, trace).not.toBeNull();
      hasButton = recordingButtonState !== null;
    };
    const actions = {
      fail: () => (server.isUp = false),
      mend: () => (server.isUp = true),
      slowDown: () => (server.delay = whole(0, 5000)),
      leave: control.leave,
      comeBack: control.comeBack,
      readAgain: () => control.show(shown),
      zap: () => {
        const next = whole(0, 2);
        // The random number may name the programme already in view, whose button must then remain.
        // Only a different one may start without.
        hasButton &&= next === shown;
        shown = next;
        control.show(shown);
      },
      recordElsewhere: () => control.recordElsewhere(whole(0, 2)),
      record: async () => {
        if (hook.current.recordingButtonState !== 'Record') return;
        await control.press();
        // Pressing may open no dialog; only an order that can be confirmed can fail later.
        isFailureDue ||= control.dialog !== undefined;
        await act(async () => control.dialog?.onPositive());
      },
    };
    const names = Object.keys(actions) as (keyof typeof actions)[];
    for (let step = 0; step < 12; step++) {
      const action = one(names);
      steps.push(action);
      await actions[action]();
      look();
      // Half of the pauses last at most three seconds, less than the longest delay of five, so
      // that steps also fall into requests still under way.
      await wait(chance(0.5) ? whole(0, 3) : whole(0, 60));
      look();
    }
    // The delay stays as the history left it, at most five seconds. The 200 seconds leave time for
    // pending requests and repeated reads to end.
    server.isUp = true;
    control.comeBack();
    await wait(200);
    look();
    expect(control.says, `${name}: ${steps.join(', ')}`).toBe(control.truth(shown));
    hook.unmount();
    // A timer left over here would run on into the next history.
    expect(vi.getTimerCount()).toBe(0);
  }
});
