import {Log} from '@/foundation/core/log';
import type {ConsentType} from '@/foundation/domain';
import type {Consent, ConsentInfo} from '@/mw/bo-proxy/bo/BOAdapter';

const TAG = 'Customer';

type CompareConsents = (a: Consent, b: Consent) => number;

export type AnsweredConsent = Consent & {accepted: boolean};

const byTitle: CompareConsents = (a, b) => a.title.localeCompare(b.title);

/** Those of the type first, the others in the order they have. */
const byType =
  (type: ConsentType): CompareConsents =>
  (a, b) =>
    Number(b.type === type) - Number(a.type === type);

export const ConsentsSortPredicates = {
  byTitle,
  byType,
  byTypeAndTitle:
    (type: ConsentType): CompareConsents =>
    (a, b) =>
      a.type === b.type ? byTitle(a, b) : byType(type)(a, b),
};

/** The back office leaves out the version of what has none. */
const isFor = (decision: ConsentInfo, version: string): boolean => (decision.version ?? '') === version;

/** A decision counts for the very version it was made for. */
export const markAnswers = (
  consents: readonly Consent[],
  decisions: readonly ConsentInfo[],
): AnsweredConsent[] =>
  consents.map(consent => {
    const decision = decisions.find(each => each.name === consent.name && isFor(each, consent.version));
    return {...consent, accepted: decision?.accepted ?? consent.isDefaultChecked ?? false};
  });

/** Those that were never decided on, or in another version. */
export const findUndecided = (consents: readonly Consent[], decisions: readonly ConsentInfo[]): Consent[] =>
  consents.filter(({name, version}) => {
    const decision = decisions.find(each => each.name === name);
    if (!decision) {
      Log.info(TAG, `Found new consent ${name}`);
      return true;
    }
    if (isFor(decision, version)) return false;
    Log.info(
      TAG,
      `Found updated consent ${name} with version ${version} - previously accepted was ${decision.version}`,
    );
    return true;
  });
