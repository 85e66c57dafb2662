import type {SharedValue} from 'react-native-reanimated';
import {normalizeScrollEvent} from '@/foundation/core/functions';
import {useFunction} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils';

interface Boundaries {
  /** The least and the greatest distance by which the content is scrolled. */
  yAxis: readonly [minimum: number, maximum: number];
}

/** The mouse wheel moves the content by as much as it turns. */
export const useContinousWheelHandler = (
  positionY: SharedValue<number>,
  onPositionChange: (position: number) => void,
  {yAxis: [minimum, maximum]}: Boundaries,
): ((event: WheelEvent) => void) =>
  useFunction((event: WheelEvent) => {
    const position = positionY.get();
    const distance = withinBoundaries(minimum, maximum, normalizeScrollEvent(event).deltaY - position);
    if (distance === -position) return;
    positionY.set(-distance);
    onPositionChange(-distance);
  });
