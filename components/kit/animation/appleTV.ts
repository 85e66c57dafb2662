import type {NativeActionPayload} from '@/foundation/nativeActions';

type Options = {active?: boolean};

/** Receives the movements of a finger on the touch surface of Apple's remote control. */
export type PanHandler = {onPan: (event: NativeActionPayload) => void};

const idlePanHandler: PanHandler = {onPan: () => {}};

/** Swipes on Apple's remote control; no other one has a touch surface. */
export const useTVOSSwipeActionHandler = (
  _handler: (event: NativeActionPayload) => void,
  _options?: Options,
): void => {};

export const useTVOSPanActionHandler = (_handler: PanHandler, _options?: Options): void => {};

/** The pan gesture where there is no touch surface: it never fires. */
export const fakeUseTVOSPanGesture = (
  _handler: (event: NativeActionPayload) => void,
  _options?: Options,
): PanHandler => idlePanHandler;
