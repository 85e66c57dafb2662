/** What the player screens report about the viewer's actions. */
export enum PlayerUIEvent {
  PlayerError = 'PlayerError',
  PlayerExtend = 'playerExtend',
  PlayerCollapse = 'playerCollapse',
  /** The skip in seconds, negative backwards, or a record with `position`. */
  Skip = 'skip',
}
