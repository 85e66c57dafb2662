import {activateKeepAwake, deactivateKeepAwake} from '@sayem314/react-native-keep-awake';
import {useEffect} from 'react';
import {Platform} from 'react-native';

/** The host knows only on and off, and views come and go side by side. */
let holders = 0;

export const useKeepAwake = (): void =>
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    if (holders++ === 0) activateKeepAwake();
    return () => {
      if (--holders === 0) deactivateKeepAwake();
    };
  }, []);
