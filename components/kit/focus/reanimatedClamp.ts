/** Also runs inside animations, off the script's own thread. */
export const reanimatedClamp = (value: number, min: number, max: number): number => {
  'worklet';
  if (value < min) return min;
  return value > max ? max : value;
};
