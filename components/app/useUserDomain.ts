/*
 * Keeps the request context's user domain in React state: read at mount, read again at each
 * country code change, null when there is none.
 */
import {useState} from 'react';
import {useEventListener} from '@/foundation/hooks';
import {getUserDomain} from '@/foundation/http/requestContext';
import {locationService, SSOLocationEvent} from '@/mw/location/LocationService';

export function useUserDomain(): string | null {
  const [domain, setDomain] = useState(getUserDomain);
  useEventListener(SSOLocationEvent.CountryCodeChanged, () => setDomain(getUserDomain()), locationService);
  return domain ?? null;
}
