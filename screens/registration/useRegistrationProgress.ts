import {useRef, useState} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useFunction, useSafeAwait} from '@/foundation/hooks';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';
import {mw} from '@/mw/mw';
import type {RegistrationStage} from './model/formConfiguration';

const {CreateAccount} = RegistrationStepAction;

/** At which stage a registration stands, and the two events that move it on. */
export function useRegistrationProgress(
  stages: readonly RegistrationStage[],
  finishRegistration: (consentStates?: ConsentsStates) => Promise<void>,
  onUnexpectedError: (error: unknown) => void,
) {
  const safeAwait = useSafeAwait();
  const [isResumed] = useState(() => mw.bo.isLoggedIn);
  const [isLoading, setLoading] = useState(isResumed);
  const [stageIndex, setStageIndex] = useState(0);
  const [account, setAccount] = useState<AccountData | undefined>(undefined);
  const heldConsents = useRef<ConsentsStates | undefined>(undefined);

  const nextStage = useFunction(async (): Promise<void> => {
    if (stageIndex >= stages.length - 1) await finishRegistration(heldConsents.current);
    else setStageIndex(stageIndex + 1);
  });
  const onLoginSuccess = useFunction(async (consentStates?: ConsentsStates): Promise<void> => {
    if ((stages.at(-1)?.action ?? CreateAccount) === CreateAccount) return finishRegistration(consentStates);
    heldConsents.current = consentStates;
    try {
      setAccount(await safeAwait(mw.customer.getAccount()));
      if (stages[stageIndex]?.action === CreateAccount) await nextStage();
    } catch (error) {
      Log.error('RegistrationForm', 'Error loading account:', error);
      onUnexpectedError(error);
    }
  });

  useEffectOnce(() => {
    // The screen itself shows why finishing has failed.
    if (isResumed) onLoginSuccess().then(() => setLoading(false), doNothing);
  });

  return {stageIndex, account, isResumed, isLoading, nextStage, onLoginSuccess};
}
