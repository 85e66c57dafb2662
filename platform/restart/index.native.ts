import Restart from 'react-native-restart';

/** Loads the application's script again. */
export const restart = (): void => Restart.restart();
