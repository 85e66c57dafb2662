export enum SSOEvent {
  SSOTokenRenewed = 'SSOTokenRenewed',
  SSOUserActionNeeded = 'SSOUserActionNeeded',
}
