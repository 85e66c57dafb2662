/*
 * Shows the purchasable products in a grid under a header and opens a management wizard for the
 * one that is pressed. One hook supplies the list, the loading flag and the retry; the screen
 * itself holds just the selected product. The configured purchase flow decides whether a
 * description of the purchase is fetched, and that one text goes both to the warning on the page
 * and to the wizard.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {STBMenuState} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PageFailure} from '@/components/pages/PageFailure';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {getMessageFlowPurchaseDescription} from '@/components/payments/shared/texts/getMessageFlowPurchaseDescription';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useAsyncRequest} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {PurchaseWarning} from './upsell/PurchaseWarning';
import {UpsellGrid} from './upsell/UpsellGrid';
import {UpsellManagementWizard} from './upsell/UpsellManagementWizard';
import {useUpsellProducts, type UpsellProduct} from './upsell/useUpsellProducts';

const {margins, screen} = dimensions;
const styles = createStyles({
  page: {
    flex: 1,
    gap: margins.xLarge,
    paddingTop: margins.xLarge,
    paddingHorizontal: isBigScreen ? screen.container.paddingHorizontal : margins.large,
  },
});

/** The add-ons that go on the operator's bill. */
export function UpsellScreen() {
  const {t} = useTranslation();
  // An undefined `products` draws neither the grid nor the text, so "no results" isn't shown
  // before a list is there; an empty list draws the text.
  const {products, beingPaid, loading, retry, refreshProducts} = useUpsellProducts();
  // Undefined keeps the wizard unmounted. Closing it clears the value, so the next press mounts a
  // new wizard with fresh state.
  const [selected, setSelected] = useState<UpsellProduct>();
  const {purchaseFlowType} = mw.configuration;
  const isMessageFlow = purchaseFlowType === PurchaseFlowType.Message;
  // The hook is called in each flow, since hooks must keep their order, but the request is enabled
  // for the message flow alone. The warning is mounted without waiting for the answer.
  const {data: message} = useAsyncRequest(() => getMessageFlowPurchaseDescription(), [], {
    enabled: isMessageFlow,
  });

  return (
    <ZelvoScreen testID="screen_upsell" menuState={STBMenuState.Above}>
      <View style={styles.page}>
        <PaymentText textType={TextType.UpsellScreenHeader}>
          {t('subscription.upsellScreenHeader', {postProcess: PostProcessors.ToUpperCase})}
        </PaymentText>
        {isMessageFlow && <PurchaseWarning html={message} />}
        {products && products.length > 0 && (
          <UpsellGrid {...{products, beingPaid, purchaseFlowType}} onPress={setSelected} />
        )}
        {products?.length === 0 && (
          <PaymentText dimmed textType={TextType.Headline}>
            {t('search.noResults')}
          </PaymentText>
        )}
        {retry && <PageFailure onRetry={retry} />}
        <CoveringIndicator visible={loading} />
      </View>
      {selected && (
        <UpsellManagementWizard
          visible
          {...{purchaseFlowType, refreshProducts}}
          product={selected}
          messageFlowPurchaseDescription={message}
          closeWizard={() => setSelected(undefined)}
        />
      )}
    </ZelvoScreen>
  );
}

export default UpsellScreen;
