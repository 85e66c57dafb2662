/**
 * String codes that tell apart four reasons why deleting an account is refused.
 */
export enum AccountDeletionErrorCode {
  SubscriptionNotCancelled = 'SubscriptionNotCancelled',
  ThirdPartySubscriptionLinked = 'ThirdPartySubscriptionLinked',
  NotAllowedForAnotherReason = 'NotAllowedForAnotherReason',
  VerificationCodeInvalid = 'VerificationCodeInvalid',
}
