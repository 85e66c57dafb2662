/*
 * Shows the customer's ID and, where it applies, the row for changing the purchase PIN. The ID
 * comes straight from `mw.customer`, and the profile's properties decide about the second row.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useProfileProperties} from '@/components/kit/mwHooks';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {mw} from '@/mw/mw';
import {SettingsRows} from '../profileEdit/SettingsRows';
import SettingsChangePurchasePin from './SettingsChangePurchasePin';
import SettingsSimpleOption from './SettingsSimpleOption';

/**
 * An empty ID is replaced by a "not found" text. The PIN row needs three things at once:
 * properties that are there, `isPCEnabled` off in them, and a configuration that supports purchase
 * PINs. As long as the properties are missing, the row is left out.
 */
export function SettingsCustomerScreen() {
  const {t} = useTranslation();
  const properties = useProfileProperties();
  return (
    <SettingsDetails
      title={t('settings.customer')}
      barText={t('settings.customerOptions')}
      header={<SettingsDetailsHeader icon={IconType.CustomerBig} />}
      testID="screen_settings_customer"
    >
      <SettingsRows>
        <SettingsSimpleOption
          title={t('settings.customerId')}
          value={mw.customer.externalId || t('settings.customerIdNotFound')}
        />
        {properties && !properties.isPCEnabled && mw.configuration.isPurchasePinSupported && (
          <SettingsChangePurchasePin />
        )}
      </SettingsRows>
    </SettingsDetails>
  );
}
SettingsCustomerScreen.displayName = 'SettingsCustomerScreen';

export default SettingsCustomerScreen;
