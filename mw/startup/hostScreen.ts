import {hostModule} from '@/platform/hostModule';

/** Only some televisions draw text and controls at a density of the application's choice. */
interface ScreenDensity {
  initialize(): void;
  adjustScreenDensity(): void;
}

/** Keeps the host's own on-screen keyboard away where the application draws one. */
interface KeyboardManager {
  initialize(): void;
}

export const screenDensity: ScreenDensity = hostModule<ScreenDensity>('ScreenDensity') ?? {
  initialize: () => {},
  adjustScreenDensity: () => {},
};

export const keyboardManager: KeyboardManager = hostModule<KeyboardManager>('FakeZelvoKeyboardManager') ?? {
  initialize: () => {},
};
