/*
 * Leads from too many wrong PINs, through a confirmation and the PIN of the main profile, to a new
 * PIN for the selected one. `stage` chooses what is shown, but storing comes before choosing a
 * PIN, and both come before the stage. The new PIN is the default of the configuration or, without
 * one, whatever the viewer types. A stored PIN leads back to the question for it, while a failure
 * closes everything.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator} from 'react-native';
import {Modal} from '@/components/kit/popups';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useSafeAwait} from '@/foundation/hooks';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {EnterPinModalComponent} from './EnterPinModalComponent';
import {PinResetPopup} from './PinResetPopup';
import {UnlockPinKeyboard} from './UnlockPinKeyboard';

/**
 * The `PinReset` results belong to the default PIN, the `PinChange` results to one that the viewer
 * has chosen.
 */
export enum PinResetStage {
  MaxTriesReached = 0,
  PinResetConfirmation = 1,
  PinResetSuccess = 2,
  PinResetFailure = 3,
  PinChangeSuccess = 4,
  PinChangeFailure = 5,
  /** The PIN of the main profile is asked. */
  UnlockModal = 6,
}

const {
  MaxTriesReached,
  PinResetConfirmation,
  PinResetSuccess,
  PinResetFailure,
  PinChangeSuccess,
  PinChangeFailure,
  UnlockModal,
} = PinResetStage;

/**
 * The label is the last part of a translation key, not the text itself.
 */
type Choice = readonly [label: string, run: () => void];

interface StagePopup {
  /**
   * The middle part of the key: `pinResetSuccessPopup` with the label `ok` gives
   * `unlock.pinResetSuccessPopup.ok`.
   */
  texts: string;
  negative?: Choice | undefined;
  positive?: Choice | undefined;
}

const spinnerColor = new StylesUpdater(({defaultColors}) => defaultColors.spinner.default);

interface Props {
  /** Whose PIN was wrong too often. */
  selectedProfile: Profile;
  /** Back to the PIN of that profile. */
  closePopup: () => void;
  /** Gives up altogether. */
  closeModal: () => void;
}

/** Helps out who has forgotten a PIN, with the PIN of the main profile. */
export function PinResetHandler({selectedProfile, closePopup, closeModal}: Props) {
  const {t} = useTranslation();
  const color = useStyles(spinnerColor);
  // Begins here with each mounting, so the component has to be mounted anew for the next case.
  const [stage, setStage] = useState(MaxTriesReached);
  const [isChoosingPin, setChoosingPin] = useState(false);
  const [isStoring, setStoring] = useState(false);
  const safeAwait = useSafeAwait();
  const {mainProfile} = mw.customer;
  const {defaultProfilePin} = mw.configuration;

  // Without a main profile nobody could authorize the reset. Closing changes the owner, so it is
  // done in an effect, while the render below returns nothing.
  useEffectOnce(() => {
    if (mainProfile) return;
    Log.error('PinResetHandler', 'Main profile not found');
    closeModal();
  });

  // Does not reject: a failure to store becomes a stage, which is why the callers need not wait.
  // The stage is set before the spinner goes, so the popup that follows already shows the result.
  const storePin = async (pin: string, success: PinResetStage, failure: PinResetStage) => {
    setStoring(true);
    try {
      await safeAwait(selectedProfile.setPin(pin));
      setStage(success);
    } catch {
      setStage(failure);
    }
    setStoring(false);
  };
  // Runs once the PIN of the main profile has been accepted. The stage stays at `UnlockModal`
  // while a PIN is chosen, so the render has to test `isChoosingPin` first.
  const reset = () => {
    if (defaultProfilePin) void storePin(defaultProfilePin, PinResetSuccess, PinResetFailure);
    else setChoosingPin(true);
  };
  // Left set, the flag would bring the entry back after the spinner instead of the result.
  const change = (pin: string) => {
    setChoosingPin(false);
    void storePin(pin, PinChangeSuccess, PinChangeFailure);
  };

  if (!mainProfile) return null;
  // Without `onClose`, and ahead of the other screens, so nothing else can be chosen until the
  // storing has ended.
  if (isStoring) {
    return (
      <Modal visible>
        <ActivityIndicator color={color} size="large" />
      </Modal>
    );
  }
  if (isChoosingPin) {
    return (
      <EnterPinModalComponent
        visible
        withConfirmation
        startAgainAfterMismatch
        title={t('settings.enterNewPin')}
        onSubmit={change}
        onClose={closeModal}
      />
    );
  }
  // Too many wrong tries here give up altogether instead of starting another reset.
  if (stage === UnlockModal) {
    return (
      <UnlockPinKeyboard
        selectedProfile={mainProfile}
        onSuccess={reset}
        onClose={closeModal}
        onMaxTriesReached={closeModal}
      />
    );
  }

  // The main profile has no other one to vouch for it, so it is offered only the way out, and
  // cancelling closes everything.
  const isForMain = selectedProfile.isMain;
  // The type demands an entry for each stage but `UnlockModal`, which has returned above; a new
  // stage without a popup does not compile.
  const popups: Record<Exclude<PinResetStage, PinResetStage.UnlockModal>, StagePopup> = {
    [MaxTriesReached]: {
      texts: 'maxTriesReachedPopup',
      negative: ['cancel', isForMain ? closeModal : closePopup],
      positive: isForMain ? undefined : ['forgotten', () => setStage(PinResetConfirmation)],
    },
    [PinResetConfirmation]: {
      texts: 'pinResetConfirmationPopup',
      negative: ['no', closePopup],
      positive: ['yes', () => setStage(UnlockModal)],
    },
    [PinResetSuccess]: {texts: 'pinResetSuccessPopup', positive: ['ok', closePopup]},
    [PinResetFailure]: {texts: 'pinResetFailurePopup', positive: ['ok', closeModal]},
    [PinChangeSuccess]: {texts: 'pinChangeSuccessPopup', positive: ['ok', closePopup]},
    [PinChangeFailure]: {texts: 'pinChangeFailurePopup', positive: ['ok', closeModal]},
  };
  const {texts, negative, positive} = popups[stage];
  // Both values go to each text, whether it uses them or not.
  const translate = (name: string) =>
    t(`unlock.${texts}.${name}`, {profileName: selectedProfile.name, defaultProfilePin});
  // The stage as the key mounts a new popup for each step, so no state is carried over from the
  // one before.
  return (
    <PinResetPopup
      key={stage}
      title={translate('title')}
      message={translate('message')}
      negativeLabel={negative && translate(negative[0])}
      onNegative={negative?.[1]}
      positiveLabel={positive && translate(positive[0])}
      onPositive={positive?.[1]}
      onModalClose={closeModal}
    />
  );
}
PinResetHandler.displayName = 'PinResetHandler';
