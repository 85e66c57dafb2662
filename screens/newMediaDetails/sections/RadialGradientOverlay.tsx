import {View} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {RadialGradientView} from '@/components/kit/images';
import {StylesUpdater, transparent, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({newMediaDetails: {overlay}}) => ({
  colors: [
    {color: overlay.backgroundColor, location: 0.3},
    {color: transparent(overlay.backgroundColor, 0), opacity: 0, location: 1},
  ],
}));

/** Darkens the side of the picture that the texts stand on: a circle in a 16:9 window, stretched with all others. */
export function RadialGradientOverlay() {
  const {colors} = useStyles(stylesUpdater);
  const {width, height} = useScreenInfo().size;
  return (
    <View
      style={{
        position: 'absolute',
        top: (8 / 9) * height - width / 2,
        start: -0.35 * width,
        width,
        height: width,
        transform: [{scaleX: 1.4}, {scaleY: (1.4 * 16 * height) / (9 * width)}],
      }}
    >
      <RadialGradientView colors={colors} radius={width / 2} />
    </View>
  );
}
