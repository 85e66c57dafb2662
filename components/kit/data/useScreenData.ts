import {useRef} from 'react';
import {shallowEqual} from '@/foundation/core/functions';
import {DateUtils} from '@/foundation/core/dates';
import {toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {
  useFunction,
  useLateBinding,
  useLazyEffect,
  useLazyValue,
  useSynchronizedState,
} from '@/foundation/hooks';
import {Reattempts} from '@/foundation/http/Reattempts';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import {Extras} from './Extras';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {useInView} from './useInView';

interface Options<T> {
  /** While false nothing is read; what was read stays. */
  enabled?: boolean;
  /** Milliseconds for which an answer is good, longer than a visit. Without them each return to the screen reads. */
  maxAge?: number;
  /** Milliseconds for which the inputs must rest first. */
  delay?: number;
  /** Shows the answer to the inputs before until the new one has come, also beside `isLoading` and `error`. */
  keepsLast?: boolean;
  /** An answer that tells nothing new leaves the object that is shown. */
  isSame?: (shown: T, read: T) => boolean;
}

interface State<T> {
  answer?: {to: readonly unknown[]; data: T} | undefined;
  failure?: {of: readonly unknown[]; error: Error} | undefined;
}

export interface ScreenData<T> {
  /** The latest answer. It stays while it is read again, and after a failure. */
  data: T | undefined;
  /** There is no answer yet, nor a failure. */
  isLoading: boolean;
  /** There is no answer: it could not be read. Unless it is missing, it is asked for again by itself. */
  error: Error | undefined;
  /** The server has said no: there is none, and nobody need try again. */
  isMissing: boolean;
  /** Reads anew: for a button, and for changes that the caller hears of. Resolves when that has ended, well or not. */
  reload: () => Promise<void>;
}

const noInputs: readonly unknown[] = [];

const readAnswer = async <T>(
  read: (extra: Extra) => Promise<T>,
  extra: Extra,
  inputs: readonly unknown[],
): Promise<State<T>> => {
  try {
    return {answer: {to: inputs, data: await read(extra)}};
  } catch (error) {
    Log.warn('useScreenData', 'Failed to read', error);
    return {failure: {of: inputs, error: toError(error)}};
  }
};

/**
 * What a screen shows of a server, and keeps up to date: read for each change of the inputs and with each return to the
 * screen, and after a failure again and again while the viewer is there. Only the latest question counts. What the
 * answer can be shown without `read` takes through the `extra` that it is given: left out while it is refused or slow, it
 * comes in later.
 */
export const useScreenData = <T>(
  read: (extra: Extra) => Promise<T>,
  inputs = noInputs,
  {enabled = true, maxAge = 0, delay = 0, keepsLast = false, isSame = Object.is}: Options<T> = {},
): ScreenData<T> => {
  const [{state, getStateSync}, setState] = useSynchronizedState<State<T>>({});
  const reattempts = useLazyValue(() => new Reattempts());
  const ageing = useLazyValue(() => new Timer());
  const newest = useRef<object | undefined>(undefined);
  /** When it last was whole. */
  const readAt = useRef(-Infinity);

  const [askIfDue, bindAskIfDue] = useLateBinding();
  const extras = useLazyValue(() => new Extras(() => reattempts.isWaiting && askIfDue()));
  const isInView = useInView(askIfDue);
  const ask = useFunction(async (): Promise<void> => {
    const own = {};
    newest.current = own;
    const {take, isIncomplete} = extras.begin();
    const {answer, failure} = await readAnswer(read, take, inputs);
    if (newest.current !== own) return;
    newest.current = undefined;
    const isWhole = answer !== undefined && !isIncomplete();
    readAt.current = isWhole ? Date.now() : -Infinity;
    if (isWhole && maxAge > 0) ageing.start(askIfDue, maxAge + 1);
    if (isWhole) reattempts.end();
    else if (answer || isPassingError(failure?.error)) reattempts.schedule(askIfDue);

    const last = getStateSync().answer;
    const isKept = shallowEqual(last?.to, inputs);
    if (answer && !(last && isKept && isSame(last.data, answer.data))) setState({answer});
    else if (failure && !isKept) setState({answer: last, failure});
  });
  bindAskIfDue(
    useFunction(() => {
      if (enabled && !newest.current && isInView() && DateUtils.getAge(readAt.current) >= maxAge) void ask();
    }),
  );

  useLazyEffect(() => {
    readAt.current = -Infinity;
    extras.forget();
    if (delay > 0) ageing.start(askIfDue, delay);
    else askIfDue();
    return () => {
      newest.current = undefined;
      ageing.stop();
      reattempts.end();
    };
  }, [enabled, ...inputs]);

  const reload = useFunction(async (): Promise<void> => {
    readAt.current = -Infinity;
    // What was asked for before tells nothing of now.
    newest.current = undefined;
    const {answer, failure} = getStateSync();
    if (failure) setState({answer});
    // Out of view the return does it.
    if (enabled && isInView()) await ask();
  });

  const isAnswered = shallowEqual(state.answer?.to, inputs);
  const hasFailed = !isAnswered && shallowEqual(state.failure?.of, inputs);
  return {
    data: isAnswered || keepsLast ? state.answer?.data : undefined,
    isLoading: enabled && !isAnswered && !hasFailed,
    error: hasFailed ? state.failure?.error : undefined,
    isMissing: hasFailed && !isPassingError(state.failure?.error),
    reload,
  };
};
