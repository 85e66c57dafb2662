/** The topmost place of the root, for marking a television's overscan; no build draws anything there. */
export const OverscanDebugOverlay = () => null;
