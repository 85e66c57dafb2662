/** The channel of that number, else the nearest; of two equally near, the one with the higher number. */
export function findNearestChannel<Channel extends {lcn: number}>(
  channels: readonly Channel[],
  number: number,
): Channel | undefined {
  const distance = ({lcn}: Channel) => Math.abs(lcn - number);
  const isBetter = (a: Channel, b: Channel) =>
    distance(a) === distance(b) ? a.lcn > b.lcn : distance(a) < distance(b);
  return channels.reduce<Channel | undefined>(
    (best, channel) => (!best || isBetter(channel, best) ? channel : best),
    undefined,
  );
}
