/*
 * Mounts the cancel options without a refund preview and checks the label of the option for the
 * end of the period. A given end time must appear in the configured format, so 2026-07-09 reads
 * 09/07/2026.
 */
import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {owned} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {CancelSubscriptionOptions} from './CancelSubscriptionOptions';

it.each([
  ['2026-07-09T12:00:00Z', 'Cancel at the end of billing period (09/07/2026)'],
  ['', 'Cancel subscription'],
])('a plan whose period ends at "%s" offers "%s"', async (endTime, label) => {
  installMw({configuration: {dateFormat: 'DD/MM/YYYY'}, customer: {on: vi.fn(), off: vi.fn()}});
  const view = await mount(
    <CancelSubscriptionOptions
      userSubscription={Object.assign(owned(), {endTime})}
      isFetchingData={false}
      unsubscribePreview={undefined}
      refundSelected={false}
      onPress={vi.fn()}
    />,
  );
  onTestFinished(view.unmount);
  // A date that cannot be parsed commonly prints as "Invalid date", which the second check rules
  // out.
  expect(document.body.textContent).toContain(label);
  expect(document.body.textContent).not.toContain('Invalid');
});
