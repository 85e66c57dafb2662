import {Reattempts} from '@/foundation/http/Reattempts';
import {useUntilUnmount} from './useUntilUnmount';

/** They end with their component. */
export const useReattempts = () =>
  useUntilUnmount(
    () => new Reattempts(),
    reattempts => reattempts.end(),
  );
