import {StatusBar} from 'react-native';
import {useSafeAreaInsetsFixed} from '@/foundation/hooks';
import {isAndroid} from '@/foundation/platform';

/** In points; nothing covers the top of a page in a browser. */
export const useStatusBarHeight = (): number => {
  const {top} = useSafeAreaInsetsFixed();
  return isAndroid ? (StatusBar.currentHeight ?? 0) : top;
};
