/*
 * Chooses the players' starting log level once, at module load: a build setting of 'debug' gives
 * `Debug`, while 'DEBUG' or no setting gives `Warn`.
 */
import {environment, KnownVarsValues} from '@/foundation/environment';

export enum PlayerLogLevel {
  Debug = 'debug',
  Info = 'info',
  Warn = 'warn',
  Error = 'error',
}

const buildSetting = environment.get(KnownVarsValues.playerLogLevel);

/** The level with which every player starts. */
export const DefaultPlayerLogLevel =
  Object.values(PlayerLogLevel).find(level => level === buildSetting) ?? PlayerLogLevel.Warn;
