import {hostModule} from '../hostModule';

/** Hides the system's bars while a video fills the screen. */
export interface ImmersiveMode {
  on(): void;
  off(): void;
}

export const immersiveMode: ImmersiveMode = hostModule<ImmersiveMode>('ImmersiveMode') ?? {on() {}, off() {}};
