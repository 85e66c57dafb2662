/*
 * Fills the parent with the splash picture, cropped to keep its proportions. The themed colour
 * behind it shows as long as the picture is not drawn.
 */
import {Image, StyleSheet} from 'react-native';
import {assets} from '@/components/brand/assets';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({loginScreen}) =>
  createStyles({
    picture: {
      ...StyleSheet.absoluteFill,
      width: '100%',
      height: '100%',
      backgroundColor: loginScreen.background,
    },
  }),
);

export const SplashBackground = () => (
  <Image source={assets.common.splashScreen} resizeMode="cover" style={useStyles(stylesUpdater).picture} />
);
