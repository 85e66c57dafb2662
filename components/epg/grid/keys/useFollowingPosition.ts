import {useLayoutEffect} from 'react';
import {useSharedValue, withTiming, type SharedValue} from 'react-native-reanimated';
import {isWeb} from '@/foundation/platform';

const duration = 120;
/** A browser moves the content by itself, apart from the script. */
export const webTransition = isWeb ? `transform ${duration}ms ease-out` : undefined;

/** The position of content that glides to that offset. */
export function useFollowingPosition(offset: number): SharedValue<number> {
  const position = useSharedValue(-offset);
  useLayoutEffect(() => position.set(isWeb ? -offset : withTiming(-offset, {duration})), [position, offset]);
  return position;
}
