import {FullscreenActivityIndicator} from '@/components/kit/selection/FullscreenActivityIndicator';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import type {PaymentFlowProps} from './PaymentFlowProps';

const PurchaseStages = loadOnDemand(
  async () => (await import('./PurchaseStages')).PurchaseStages,
  <FullscreenActivityIndicator visible />,
);

/** Buys or rents one title or pay-per-view event. Hiding it abandons whatever it waits for. */
export const PaymentFlow = ({visible = true, ...props}: PaymentFlowProps) =>
  visible && props.products.length > 0 && <PurchaseStages {...props} />;
