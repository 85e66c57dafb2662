/**
 * Fixes the strings for consent answers, kinds and slugs.
 */
export enum ConsentState {
  ACCEPT = 'accept',
  REJECT = 'reject',
}

/**
 * `isConsentType` accepts exactly these values, case included.
 */
export enum ConsentType {
  Mandatory = 'MANDATORY',
  Optional = 'OPTIONAL',
  Disclaimer = 'DISCLAIMER',
}

export enum ConsentSlug {
  ZelvoEula = 'zelvo-eula',
  ConsentRecommendations = 'consent-recommendations',
  ConsentMarketing = 'consent-marketing',
}
