export enum PinState {
  /** Asked for whenever the profile is entered. */
  ProfilePinRequired = 'ProfilePinRequired',
  ProfilePinNotRequired = 'ProfilePinNotRequired',
  /** There is no PIN, so no check can succeed. */
  ProfilePinNotSet = 'ProfilePinNotSet',
  /** The back office gave the PIN; the user has not chosen one yet. */
  DefaultPin = 'DefaultPin',
}
