import {useAsyncCallback} from '@/foundation/hooks/useAsyncCallback';
import type {FeedbackReason} from '@/mw/cms/model/Component';
import {mw} from '@/mw/mw';

export const useSendFeedback = () =>
  useAsyncCallback(async (reason: FeedbackReason | undefined, details?: string) => {
    if (!reason) throw new Error('Reason is required');
    await mw.customer.sendFeedback(reason.reportedName, details);
  });
