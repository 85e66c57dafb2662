import {memo} from 'react';
import {View} from 'react-native';
import {GradientFill} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {calculateGradientColors} from '@/foundation/ui/constants';

const opacities = [0, 0.12, 0.5, 0.88, 1];

const styles = createStyles({
  fade: {
    position: 'absolute',
    top: '100%',
    marginTop: -1,
    left: 0,
    right: 0,
    height: isMobile ? 160 : 360,
    pointerEvents: 'none',
  },
});

/** Under a banner, behind the rows: its colour runs out into the screen's background, which may be another. */
export const BannerFade = memo(function BannerFade({color}: {color: string}) {
  return (
    <View style={styles.fade}>
      <GradientFill colors={calculateGradientColors(color, opacities)} />
    </View>
  );
});
