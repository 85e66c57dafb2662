import {useScreenData} from '@/components/kit/data/useScreenData';
import {shallowEqual} from '@/foundation/core/functions';
import {ConsentType} from '@/foundation/domain';
import {mw} from '@/mw/mw';

const loadConsentTypes = async (): Promise<ConsentType[]> =>
  (await mw.customer.getConsents(undefined, false)).map(({type}) => type);

/** Whether the operator has legal texts to read, and consents to give. */
export function useConsentProbe() {
  const {data: types = []} = useScreenData(loadConsentTypes, undefined, {isSame: shallowEqual});
  return {
    showLegal: types.includes(ConsentType.Mandatory) || types.includes(ConsentType.Disclaimer),
    showUserConsents: !mw.customer.isAnonymous && types.includes(ConsentType.Optional),
  };
}
