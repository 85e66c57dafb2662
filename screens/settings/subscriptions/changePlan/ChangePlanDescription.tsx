/*
 * Shows one centred paragraph about the chosen plan: a question that names it, followed by when
 * the change takes effect and what it costs. Both sentences come from changePlanTexts and depend
 * on the type of the upgrade option.
 */
import {useTranslation} from 'react-i18next';
import {useDateFormat} from '@/components/kit/mwHooks';
import {RichText} from '@/components/kit/richText';
import {TextType} from '@/components/kit/text';
import {centerHtml} from '@/components/payments/shared/texts/escapeHtml';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {getChangePlanConfirmation, getChangePlanDescription} from './changePlanTexts';
import type {UpgradeOption} from './changePlanTypes';

interface Props {
  userSubscription: UserSubscriptionObject;
  upgradeOption: UpgradeOption;
  newProduct: ProductObject;
  newPlanOffer: OfferObject;
}

/** When the change takes effect and what it costs. */
export function ChangePlanDescription({userSubscription, upgradeOption, newProduct, newPlanOffer}: Props) {
  const {t} = useTranslation();
  const dateFormat = useDateFormat();
  const confirmation = getChangePlanConfirmation({
    upgradeType: upgradeOption.type,
    newPlanName: newProduct.name,
    t,
  });
  // The end time and this price are used only when the option has no params; otherwise the figures
  // come from the proration and the offer within the option.
  const description = getChangePlanDescription({
    upgradeOption,
    currentPlanEndTime: userSubscription.endTime,
    newPlanPrice: {amount: newPlanOffer.price, currency: newPlanOffer.currency},
    dateFormat,
    t,
  });
  // The inserted names, prices and dates are already escaped, so the two strings are joined as
  // they are.
  return (
    <RichText
      htmlContent={centerHtml(`${confirmation} ${description}`)}
      textType={TextType.SubscriptionChangeInfo}
    />
  );
}
