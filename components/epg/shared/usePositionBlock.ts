import {useState} from 'react';
import {useAnimatedReaction, type SharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

/** In which block of that size the start of a scrolled window lies; nothing is drawn anew within a block. */
export function usePositionBlock(
  position: SharedValue<number>,
  blockSize: number,
  initialOffset = 0,
): number {
  const [block, setBlock] = useState(() => Math.floor(initialOffset / blockSize));
  useAnimatedReaction(
    () => {
      'worklet';
      return Math.floor(-position.get() / blockSize);
    },
    (current, previous) => {
      'worklet';
      if (current !== previous) scheduleOnRN(setBlock, current);
    },
    [position, blockSize],
  );
  return block;
}
