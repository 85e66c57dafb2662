import {hostModule} from '@/platform/hostModule';

interface RestartHost {
  restart(): void;
}

const browser: RestartHost = {restart: () => globalThis.location.reload()};

/** Loads the application's script again. */
export const restart = (): void => (hostModule<RestartHost>('Restart') ?? browser).restart();
