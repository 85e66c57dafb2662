/*
 * Turns an offset into the negative position of the content. It starts in place, so nothing glides
 * on mounting; later offsets are jumped to on the web and animated elsewhere.
 */
import {useLayoutEffect} from 'react';
import {useSharedValue, withTiming, type SharedValue} from 'react-native-reanimated';
import {isWeb} from '@/foundation/platform';
import {glideDuration} from '../GridLayer';

/** The position of content that glides to that offset. */
export function useFollowingPosition(offset: number): SharedValue<number> {
  const position = useSharedValue(-offset);
  useLayoutEffect(
    () => position.set(isWeb ? -offset : withTiming(-offset, {duration: glideDuration})),
    [position, offset],
  );
  return position;
}
