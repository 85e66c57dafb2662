import type {ImageStyle, StyleProp} from 'react-native';
import {ZelvoLogo} from '@/components/brand/ZelvoLogo';
import {createStyles} from '@/components/kit/styling';
import {assets} from '@/components/brand/assets';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({logo: {...dimensions.logo.credentials, alignSelf: 'center'}});

/** The brand's logo as it heads the screens around signing in. */
export const LoginLogo = ({style}: {style?: StyleProp<ImageStyle>}) => (
  <ZelvoLogo pictureUrl={assets.common.loginScreenLogo} style={[styles.logo, style]} />
);
