import {useState} from 'react';
import {Animated} from 'react-native';
import {seasonPickerHeight} from '@/components/mediadetails/episodes/SeasonPickerGrosso';
import {useFunction, useLazyValue} from '@/foundation/hooks';

const duration = 250;

/** The box of the season picker: it grows when shown, and shrinks to nothing before it goes. */
export function useSeasonPicker() {
  const [isVisible, setVisible] = useState(false);
  const height = useLazyValue(() => new Animated.Value(0));
  const animate = (toValue: number) =>
    new Promise<boolean>(resolve =>
      Animated.timing(height, {toValue, duration, useNativeDriver: false}).start(({finished}) =>
        resolve(finished),
      ),
    );
  return {
    isVisible,
    height,
    show: useFunction(() => {
      setVisible(true);
      void animate(seasonPickerHeight);
    }),
    hide: useFunction(async () => {
      if (isVisible && (await animate(0))) setVisible(false);
    }),
  };
}
