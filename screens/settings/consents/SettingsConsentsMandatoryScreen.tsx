/*
 * Lists the legal texts, mandatory consents and disclaimers, for reading only. `loadLegalTexts`
 * fetches and filters them, `useScreenData` runs it, and the base screen shows the state of the
 * load around the rows.
 */
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {createStyles} from '@/components/kit/styling';
import {ConsentType} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import {ConsentsSortPredicates} from '@/mw/customer/consents';
import {mw} from '@/mw/mw';
import {MandatoryConsentComponent} from './consentRows';
import {SettingsConsentsBaseScreen} from './SettingsConsentsBaseScreen';

const TAG = 'SettingsConsentsMandatoryScreen';
const styles = createStyles({row: {marginBottom: dimensions.margins.xxxxLarge}});

/**
 * It stands outside the component, so `useScreenData` gets the same function at each render.
 */
async function loadLegalTexts() {
  const order = ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory);
  const consents = await mw.customer.getConsents(order, !mw.customer.isAnonymous);
  // The sort order does not remove anything, so optional consents have to be dropped here.
  return consents.filter(({type}) => type === ConsentType.Mandatory || type === ConsentType.Disclaimer);
}

export function SettingsConsentsMandatoryScreen() {
  const {t} = useTranslation();
  // Until the first load succeeds there is no data, and the empty default lets the list render
  // without rows. The rest, such as `isLoading` and `error`, goes to the base screen.
  const {data: consents = [], ...reading} = useScreenData(loadLegalTexts);
  return (
    <SettingsConsentsBaseScreen
      title={t('settings.consents.menuMandatory')}
      testID="screen_settings_legal"
      {...reading}
    >
      {consents.map(({name, title, shortDescription, consent}) => (
        <MandatoryConsentComponent
          key={name}
          title={title}
          description={shortDescription}
          fullText={consent}
          style={styles.row}
        />
      ))}
    </SettingsConsentsBaseScreen>
  );
}
SettingsConsentsMandatoryScreen.displayName = TAG;

export default SettingsConsentsMandatoryScreen;
