import {Image, StyleSheet} from 'react-native';
import {assets} from '@/components/brand/assets';
import {createStyles} from '@/components/kit/styling';

const styles = createStyles({picture: {...StyleSheet.absoluteFill, width: '100%', height: '100%'}});

/** Shown while a set-top box sees to itself after it was first switched on. */
export const DelayStartup = () => (
  <Image
    source={assets.common.firstBoot}
    resizeMode="cover"
    style={styles.picture}
    testID="screen_delay_startup"
  />
);
