/*
 * Mounts the retry popup in a browser and feeds it events from an emitter that the test controls.
 * The one test goes through three ways in which a waiting request ends: a press on RETRY, a
 * renewed token and the unmounting of the component. Spies in each payload show whether it was
 * resolved or rejected.
 */
import {expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events/EventEmitter';
import '@/i18n';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';
import {installMw} from '@/testing/installMw';
import {BORequestRetryer} from './BORequestRetryer';

it('answers every waiting request, also of an unknown trouble, goes when a token comes, and gives up the rest', async () => {
  const events = new EventEmitter();
  // The methods are bound because they would otherwise run with this `bo` object as `this`, not
  // the emitter.
  installMw({
    bo: {on: events.on.bind(events), off: events.off.bind(events)},
    modulesEmitter: {on() {}, off() {}},
  });
  // The payload must be a real instance, as the component turns down anything else.
  const ask = (type: ErrorType) => {
    const payload = new BOUserActionRequiredPayload(type, vi.fn(), vi.fn());
    events.notify(BackOfficeEvent.userActionRequired, payload);
    return payload;
  };
  const view = await mount(
    <DialogPage>
      <BORequestRetryer />
    </DialogPage>,
  );

  // The popup keeps the message of the first request, and one press has to answer both.
  const waiting = [ask(ErrorType.SSOTokenEndpointNotResponding), ask(ErrorType.UnknownError)];
  await expect.element(page.getByText('Authorization data could not be retrieved')).toBeInTheDocument();
  await page.getByText('RETRY').click();
  for (const {resolve, reject} of waiting) {
    expect(resolve).toHaveBeenCalledOnce();
    expect(reject).not.toHaveBeenCalled();
  }

  // The popup must be visible before the token event is sent, because the component ignores that
  // event while it shows no message.
  const overtaken = ask(ErrorType.SSOTokenEndpointNotResponding);
  await expect.element(page.getByText('Authorization data could not be retrieved')).toBeInTheDocument();
  events.notify(BackOfficeEvent.tokenRenewed);
  await expect.element(page.getByText('Authorization data could not be retrieved')).not.toBeInTheDocument();
  expect(overtaken.resolve).toHaveBeenCalledOnce();

  const last = ask(ErrorType.UnknownError);
  // No one has answered this request, so leaving has to reject it.
  await view.unmount();
  expect(last.reject).toHaveBeenCalledOnce();
});
