/*
 * Lets the customer switch optional consents and stores the changes after a PIN. A flipped switch
 * is first only recorded in `changes`, which brings up the save button in the footer. That button
 * asks for the PIN of the main profile, or has one created if there is none, and only then does
 * `save` send the changes. What could not be stored stays in `changes`, so the button remains and
 * the next save sends just that.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {UnlockPinKeyboard} from '@/components/kit/parentalControl/UnlockPinKeyboard';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {CreatePinPopup} from '@/components/settings/CreatePinPopup';
import {unexpectedError} from '@/components/settings/EditResult';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {createPin} from '@/mw/customer/createPin';
import {isPinSet} from '@/mw/customer/isPinSet';
import {mw} from '@/mw/mw';
import {OptionalConsentComponent} from './consentRows';
import {SettingsConsentsBaseScreen} from './SettingsConsentsBaseScreen';

const TAG = 'SettingsConsentScreen';
const styles = createStyles({
  body: isMobile ? {paddingHorizontal: dimensions.margins.xxLarge} : {},
  row: {marginBottom: dimensions.margins.xxxLarge},
});

/**
 * `accepted` is the position wanted by the customer. The version is kept from the consent as it
 * was shown, so the answer is stored for that text.
 */
type Change = {name: string; version: string; accepted: boolean};

const loadOptional = async () =>
  (await mw.customer.getConsents()).filter(({type}) => type === ConsentType.Optional);

/** Waits for all, and answers those that were not stored. */
async function storeChanges(changes: readonly Change[]): Promise<Change[]> {
  // `allSettled` does not reject, so one failure hides no other result. The results keep the order
  // of `changes`, which the filter below relies on.
  const results = await Promise.allSettled(
    changes.map(({name, version, accepted}) => mw.customer.setConsent(name, version, accepted)),
  );
  // Only the first failure is logged, even if several calls failed.
  const failure = results.find(result => result.status === 'rejected');
  if (failure) Log.error(TAG, 'Error while saving consents:', failure.reason);
  // With changes A and B, where only A was rejected, this gives [A]. These are the same objects as
  // passed in, and `save` compares them by identity.
  return changes.filter((_, index) => results[index]?.status === 'rejected');
}

export function SettingsConsentsOptionalScreen() {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const {data: consents = [], ...reading} = useScreenData(loadOptional);
  // Holds at most one change for a consent, as `record` replaces by name.
  const [changes, setChanges] = useState<readonly Change[]>([]);
  // Undefined means that nothing is being asked.
  const [question, setQuestion] = useState<'pin' | 'newPin'>();
  const {mainProfile, currentProfile} = mw.customer;

  // A switch flipped twice stays recorded with its last position, even if that equals the stored
  // one, so the save button remains.
  const record = (change: Change) =>
    setChanges(all => [...all.filter(({name}) => name !== change.name), change]);
  // Without a main profile there is no PIN to ask for. The changes then stay as they are and only
  // the log tells of it.
  const askPin = () =>
    mainProfile
      ? setQuestion(isPinSet(mainProfile.pinState) ? 'pin' : 'newPin')
      : Log.error(TAG, "No main profile, can't authorize");
  const closeQuestion = () => setQuestion(undefined);
  const [save] = useSingleFlight(async () => {
    const failed = await safeAwait(storeChanges(changes));
    // Keeps what failed and what was recorded while the save ran. If A and B were sent, B failed
    // and C was flipped meanwhile, [A, B, C] becomes [B, C]. A consent flipped again during the
    // save is a new object and therefore stays too.
    setChanges(all => all.filter(change => failed.includes(change) || !changes.includes(change)));
    closeQuestion();
    if (failed.length > 0) showError(unexpectedError());
  });

  return (
    <SettingsConsentsBaseScreen
      title={t('settings.consents.menuOptional')}
      testID="screen_settings_consents"
      {...reading}
      containerStyle={styles.body}
      footerAction={
        changes.length > 0 ? {text: t('settings.consents.saveChanges'), onPress: askPin} : undefined
      }
    >
      {consents.map(({name, version, title, shortDescription, consent, accepted}) => (
        <OptionalConsentComponent
          // A switch keeps its own position, until another one has been stored. Then a change that waits comes first.
          key={`${name} ${accepted}`}
          {...{name, title}}
          description={shortDescription}
          fullText={consent}
          value={changes.find(change => change.name === name)?.accepted ?? Boolean(accepted)}
          onToggle={(_, isOn) => record({name, version, accepted: isOn})}
          style={styles.row}
        />
      ))}
      {question === 'pin' && mainProfile && (
        <UnlockPinKeyboard
          selectedProfile={mainProfile}
          maxTries={Infinity}
          customTitle={
            mainProfile.id === currentProfile?.id
              ? t('unlock.enterCurrentProfilePin')
              : t('unlock.enterProfilePin', {profile: mainProfile.name + t('common.masterProfileSuffix')})
          }
          onSuccess={() => void save()}
          onClose={closeQuestion}
        />
      )}
      {mainProfile && (
        <CreatePinPopup
          visible={question === 'newPin'}
          onCreatePin={async pin => {
            // The PIN has to exist before anything is stored. If creating it fails, `save` is not
            // reached and the changes go on waiting.
            await createPin(mainProfile, pin);
            await save();
          }}
          onCancel={closeQuestion}
        />
      )}
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsConsentsBaseScreen>
  );
}
SettingsConsentsOptionalScreen.displayName = 'SettingsConsentsOptionalScreen';

export default SettingsConsentsOptionalScreen;
