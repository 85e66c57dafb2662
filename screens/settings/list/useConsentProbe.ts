import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {useAsyncRequest} from '@/foundation/hooks/useAsyncRequest';
import {mw} from '@/mw/mw';

const TAG = 'SettingsList';

async function loadConsentTypes(): Promise<ConsentType[]> {
  try {
    return (await mw.customer.getConsents(undefined, false)).map(({type}) => type);
  } catch (error) {
    const hasNoProfile = error instanceof Error && error.type === ErrorType.ProfileNotFound;
    if (hasNoProfile) Log.warn(TAG, "Couldn't load Consents, profile not found");
    else Log.error(TAG, "Couldn't load Consents:", error);
    return [];
  }
}

/** Whether the operator has legal texts to read, and consents to give. */
export function useConsentProbe() {
  const {data: types = []} = useAsyncRequest(loadConsentTypes);
  return {
    showLegal: types.includes(ConsentType.Mandatory) || types.includes(ConsentType.Disclaimer),
    showUserConsents: !mw.customer.isAnonymous && types.includes(ConsentType.Optional),
  };
}
