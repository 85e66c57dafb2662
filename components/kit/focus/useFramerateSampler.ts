/*
 * Starts a framerate sampler in an effect, stops it in the cleanup and hands the caller only the
 * reading function.
 */
import {useEffectOnce, useLazyValue} from '@/foundation/hooks';
import {createFramerateSampler, type SamplerOptions} from './createFramerateSampler';

export const useFramerateSampler = (options?: SamplerOptions): {getFramerate: () => number} => {
  const {runSampler, stopSampling, getFramerate} = useLazyValue(() => createFramerateSampler(options));
  useEffectOnce(() => {
    runSampler();
    return stopSampling;
  });
  return {getFramerate};
};
