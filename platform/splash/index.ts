import {hostModule} from '@/platform/hostModule';

/** The picture that a device shows until the script runs. */
export const splashScreen = hostModule<{hide(): Promise<void>}>('SplashScreen');
