/**
 * Tells players apart in logs and in track changes.
 */
export enum PlayerType {
  MAIN = 'main',
  AUDIO = 'audio',
}
