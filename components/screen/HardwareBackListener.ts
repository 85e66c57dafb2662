/*
 * Wraps the back press hook in a component that draws nothing.
 */
import {useBackPressCapture} from '@/foundation/hooks';

type Props = {onBackPressed: () => boolean | null | undefined; active: boolean};

export function HardwareBackListener({onBackPressed, active}: Props) {
  useBackPressCapture(onBackPressed, active);
  return null;
}
