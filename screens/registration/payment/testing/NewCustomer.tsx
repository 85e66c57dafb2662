import {useState, type ComponentType} from 'react';
import {Pressable} from 'react-native';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {offer, plan, subscription} from '@/mw/payment/testing/commerce';
import type {PaymentStageProps} from '../PaymentStageProps';

export const plansAt = (price: number) => subscription('main', [plan('family', 1, offer(price))]);

const handlers = {
  setBackBlocked() {},
  async onNextStage() {},
  onCancel() {},
  onUnexpectedError() {},
  readOrLeave: <T,>(_failed: string, read: () => Promise<T>) => read(),
};

/** Chooses and pays a plan that was read at this price. The key "Back" is a button here. */
export function NewCustomer({Stage, price}: {Stage: ComponentType<PaymentStageProps>; price: number}) {
  const [stepIndex, changeStep] = useState(0);
  const [given] = useState(() => plansAt(price));
  return (
    <DialogPage>
      <Stage
        {...{stepIndex, changeStep}}
        subscription={given}
        resumedPurchase={undefined}
        account={undefined}
        isLastStage
        {...handlers}
      />
      <Pressable testID="key_back" onPress={() => changeStep(step => step - 1)} />
    </DialogPage>
  );
}
