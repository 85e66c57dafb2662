import type {FormStageProps} from '@/components/form/FormConfig';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {ResumedPurchase} from '@/mw/payment/return/resumeTypes';
import type {ReadOrLeave} from '../useRegistrationExits';

export interface PaymentStageProps extends FormStageProps {
  subscription: SubscriptionObject;
  /** Read once, when the stage starts. */
  resumedPurchase: ResumedPurchase | undefined;
  account: AccountData | undefined;
  onNextStage: () => Promise<void>;
  onCancel: () => void;
  onUnexpectedError: (error: unknown) => void;
  readOrLeave: ReadOrLeave;
}
