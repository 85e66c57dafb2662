import {beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {registerTizenKeys, type TizenInput} from './registerTizenKeys';

const logError = vi.spyOn(Log, 'error');
beforeEach(() => void logError.mockReset().mockImplementation(() => {}));

const supported = [
  {name: 'ArrowUp', code: 38},
  {name: 'Enter', code: 13},
  {name: 'Back', code: 10009},
  {name: '0', code: 48},
  {name: 'MediaPlayPause', code: 10252},
  {name: 'ChannelUp', code: 427},
  {name: 'PreviousChannel', code: 10190},
  {name: 'VolumeUp', code: 447},
  {name: 'Exit', code: 10182},
];

it('asks for the keys that mean something here, and leaves the others to the set', () => {
  const registerKeyBatch = vi.fn<TizenInput['registerKeyBatch']>();
  registerTizenKeys({getSupportedKeys: () => supported, registerKeyBatch});
  expect(registerKeyBatch.mock.calls.map(([names]) => names)).toEqual([
    ['0', 'MediaPlayPause', 'ChannelUp', 'PreviousChannel'],
  ]);
  expect(logError).not.toHaveBeenCalled();
});

it.each([
  ['there is no such interface', undefined],
  [
    'it throws',
    {
      getSupportedKeys: () => {
        throw new TypeError('not allowed');
      },
      registerKeyBatch: () => {},
    },
  ],
  [
    'it refuses',
    {
      getSupportedKeys: () => supported,
      registerKeyBatch: (_names: string[], _onSuccess: () => void, onError: (error: unknown) => void) =>
        onError('InvalidValuesError'),
    },
  ],
])('starts all the same when %s', (_what, input) => {
  registerTizenKeys(input);
  expect(logError).toHaveBeenCalledTimes(1);
});
