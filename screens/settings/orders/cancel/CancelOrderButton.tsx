/*
 * Pairs a cancel button with the popup it opens. Pressing the button mounts the popup and the
 * popup's onClose unmounts it, so a new opening starts at the confirmation again, with no state or
 * error left from an earlier attempt.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {PostProcessors} from '@/i18n';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {CancelOrderPopup} from './CancelOrderPopup';

export function CancelOrderButton({order, style}: {order: OrderObject; style?: StyleProp<ViewStyle>}) {
  const {t} = useTranslation();
  const [isCancelling, setCancelling] = useState(false);
  return (
    <>
      <ZelvoButton
        text={t('payments.orderDetails.cancel', {postProcess: PostProcessors.ToUpperCase})}
        style={style}
        onPress={() => setCancelling(true)}
      />
      {isCancelling && <CancelOrderPopup order={order} onClose={() => setCancelling(false)} />}
    </>
  );
}
