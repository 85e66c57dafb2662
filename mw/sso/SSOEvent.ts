export enum SSOEvent {
  SSOTokenRenewed = 'SSOTokenRenewed',
  /** The store holds another login than this tab's, or none: the customer has changed in another tab. */
  SSOLoginReplaced = 'SSOLoginReplaced',
  SSOUserActionNeeded = 'SSOUserActionNeeded',
}
