import {useRef, useState} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {useEffectOnce, useFunction, useSafeAwait} from '@/foundation/hooks';
import type {ConsentsStates} from '@/mw/backOffice/BackOffice';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter/AccountOperations';
import {RegistrationStepAction} from '@/mw/model/registrationVocabulary';
import {mw} from '@/mw/mw';
import type {RegistrationStage} from './model/formConfiguration';
import type {ReadOrLeave} from './useRegistrationExits';

const {CreateAccount} = RegistrationStepAction;

/** At which stage a registration stands, and the two events that move it on. */
export function useRegistrationProgress(
  stages: readonly RegistrationStage[],
  finishRegistration: (consentStates?: ConsentsStates) => Promise<void>,
  readOrLeave: ReadOrLeave,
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
    setAccount(await safeAwait(readOrLeave('Error loading account:', () => mw.customer.getAccount())));
    if (stages[stageIndex]?.action === CreateAccount) await nextStage();
  });

  useEffectOnce(() => {
    // The screen itself shows why finishing has failed.
    if (isResumed) onLoginSuccess().then(() => setLoading(false), doNothing);
  });

  return {stageIndex, account, isResumed, isLoading, nextStage, onLoginSuccess};
}
