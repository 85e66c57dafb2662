import {ConsentState} from '@/foundation/domain';

/** The consent choices as they go along with a new account. */
export const mapUserConsentsToRequestParams = (
  consents: Readonly<Record<string, boolean>>,
): Record<string, ConsentState> =>
  Object.fromEntries(
    Object.entries(consents).map(([slug, accepted]) => [
      slug,
      accepted === true ? ConsentState.ACCEPT : ConsentState.REJECT,
    ]),
  );
