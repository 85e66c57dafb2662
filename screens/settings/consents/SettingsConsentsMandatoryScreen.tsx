import {useTranslation} from 'react-i18next';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {useAsyncUpdater} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {toText} from '@/foundation/utils/json';
import {ConsentsSortPredicates} from '@/mw/customer/consents';
import {mw} from '@/mw/mw';
import {MandatoryConsentComponent} from './consentRows';
import {SettingsConsentsBaseScreen} from './SettingsConsentsBaseScreen';

const TAG = 'SettingsConsentsMandatoryScreen';
const styles = createStyles({row: {marginBottom: dimensions.margins.xxxxLarge}});

async function loadLegalTexts() {
  const order = ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory);
  const consents = await mw.customer.getConsents(order, !mw.customer.isAnonymous);
  return consents.filter(({type}) => type === ConsentType.Mandatory || type === ConsentType.Disclaimer);
}

export function SettingsConsentsMandatoryScreen() {
  const {t} = useTranslation();
  const {
    state: consents = [],
    loading,
    hasFailed,
    update,
  } = useAsyncUpdater(loadLegalTexts, error => Log.error(TAG, 'Failed to load consents - got error', error));
  return (
    <SettingsConsentsBaseScreen
      title={t('settings.consents.menuMandatory')}
      testID="screen_settings_legal"
      loading={loading}
      onRetry={hasFailed ? () => void update() : undefined}
    >
      {consents.map(({name, title, shortDescription, consent}) => (
        <MandatoryConsentComponent
          key={name}
          title={title}
          description={toText(shortDescription)}
          fullText={toText(consent)}
          style={styles.row}
        />
      ))}
    </SettingsConsentsBaseScreen>
  );
}
SettingsConsentsMandatoryScreen.displayName = TAG;

export default SettingsConsentsMandatoryScreen;
