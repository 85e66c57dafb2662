import {afterEach, expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {Error, ErrorType} from '@/foundation/core/errors';
import {UIEvent} from '@/foundation/domain';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {ErrorPopup, type ErrorPopupData} from '.';
import {DialogPage} from './testing/DialogPage';
import {waitFor} from './testing/waitFor';

const {NetworkNoConnection, UnknownError} = ErrorType;
const lost = new Error(NetworkNoConnection);
const handleUIEvent = vi.fn();
let view: Awaited<ReturnType<typeof mount>>;
afterEach(async () => {
  handleUIEvent.mockClear();
  await view.unmount();
});

const read = () =>
  [...document.querySelectorAll('[data-testid=modal] [dir=auto]:not([data-testid^=icon_])')].map(
    element => element.textContent,
  );

it.each<[string, ErrorPopupData, Partial<Parameters<typeof ErrorPopup>[0]>, string[], object | undefined]>([
  [
    'a text',
    {message: 'Not now'},
    {},
    ['Error', 'Not now', 'OK'],
    {message: 'Not now', errorType: UnknownError},
  ],
  [
    'several texts',
    {title: 'Oh', message: ['a', 'b', 'c']},
    {onRetry: () => {}},
    ['Oh', '1. a', '2. b', '3. c', 'TRY AGAIN', 'CANCEL'],
    {message: 'a; b; c', errorType: UnknownError},
  ],
  [
    'a lost connection',
    {mwError: lost, message: 'Own', actionsVisible: false},
    {buttonLabel: 'Leave'},
    [
      'No Internet Connection',
      `Error code: ${NetworkNoConnection}`,
      'Network connection is lost. Try to reconnect',
      'LEAVE',
    ],
    {message: 'Network connection is lost. Try to reconnect', errorType: NetworkNoConnection},
  ],
  [
    'a lost connection in words of its own',
    {mwError: lost, message: 'Own', actionsVisible: false},
    {handledErrorType: [NetworkNoConnection]},
    ['Error', 'Own'],
    {message: 'Own', errorType: NetworkNoConnection},
  ],
  ['nothing', {}, {}, ['Error', '', 'OK'], undefined],
])('shows and reports %s', async (_name, error, props, texts, report) => {
  setBoProxy(fake<BOProxy>({reportingManager: {handleUIEvent}}));
  view = await mount(
    <DialogPage>
      <ErrorPopup error={error} {...props} />
    </DialogPage>,
  );
  await waitFor(() => expect(read()).toEqual(texts));
  expect(handleUIEvent.mock.calls).toEqual(report ? [[UIEvent.ErrorShown, report]] : []);
});
