import {reverseHorizontalDirection} from '@/components/kit/fonts';
import {mapNativeActionToDirection} from '@/components/kit/navigation/mapNativeActionToDirection';
import {useNativeActionHandler, useRtl} from '@/foundation/hooks';
import {KeyState, NativeActionEvent} from '@/foundation/nativeActions';
import type {Direction} from '@/foundation/ui/constants';

/** Arrows as they go down and repeat, Right meaning later. The menu is not asked: it learns late that it has lost the focus. */
export function useArrowDown(handler: (arrow: Direction) => void, active: boolean): void {
  const isRtl = useRtl();
  useNativeActionHandler({
    actionType: NativeActionEvent,
    requestedKeyState: KeyState.KeyDown,
    active,
    handler: ({action}) => {
      const arrow = mapNativeActionToDirection(action);
      if (arrow !== undefined) handler(isRtl ? reverseHorizontalDirection(arrow) : arrow);
    },
  });
}
