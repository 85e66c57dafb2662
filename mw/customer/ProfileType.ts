export enum ProfileType {
  /** The account holder's; it cannot be deleted. */
  Main = 'main',
  Normal = 'normal',
}
