import {NativeActions} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants';

const directions: Partial<Record<NativeActions, Direction>> = {
  [NativeActions.Left]: Direction.Left,
  [NativeActions.Right]: Direction.Right,
  [NativeActions.Down]: Direction.Down,
  [NativeActions.Up]: Direction.Up,
};

export const mapNativeActionToDirection = (action: NativeActions): Direction | undefined =>
  directions[action];
