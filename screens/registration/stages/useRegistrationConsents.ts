import {useState} from 'react';
import {ConsentType} from '@/foundation/domain';
import {useAsyncUpdater} from '@/foundation/hooks';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {ConsentsSortPredicates} from '@/mw/customer/consents';
import {mw} from '@/mw/mw';
import type {ReadOrLeave} from '../useRegistrationExits';

async function loadConsents(): Promise<Consent[]> {
  const consents = await mw.customer.getConsents(
    ConsentsSortPredicates.byTypeAndTitle(ConsentType.Optional),
    false,
  );
  return consents.filter(({type}) => type === ConsentType.Mandatory || type === ConsentType.Optional);
}

/** What a new customer is asked to agree to, and how the switches stand. */
export function useRegistrationConsents(readOrLeave: ReadOrLeave) {
  const {state: consents} = useAsyncUpdater(() =>
    readOrLeave('Failed to load consents - got error', loadConsents),
  );
  const [answers, setAnswers] = useState<ReadonlyMap<Consent, boolean>>(new Map());
  const states = new Map(
    consents?.map(consent => [consent, answers.get(consent) ?? consent.isDefaultChecked ?? false]),
  );
  return {
    consents,
    states,
    areMandatoryAccepted: [...states].every(
      ([{type}, accepted]) => accepted || type !== ConsentType.Mandatory,
    ),
    answer: (consent: Consent, accepted: boolean) => setAnswers(last => new Map(last).set(consent, accepted)),
  };
}
