import {isTVOS} from '@/foundation/platform';
import {KeyState} from './NativeActions';

/** The half of a press on which arrows move things. */
export const defaultNavigationKeyState = isTVOS ? KeyState.KeyUp : KeyState.KeyDown;
