/** How the operator keeps past programmes: one asset each, or the channel's rolling buffer. */
export enum TSTVType {
  AssetBased = 'AssetBased',
  RollingBuffer = 'RollingBuffer',
}
