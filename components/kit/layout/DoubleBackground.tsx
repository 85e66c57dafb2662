import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const radius = 30;

const stylesUpdater = new StylesUpdater(({doubleBackground}) =>
  createStyles({
    top: {
      backgroundColor: doubleBackground.top,
      borderBottomLeftRadius: radius,
      borderBottomRightRadius: radius,
    },
    bottom: {backgroundColor: doubleBackground.bottom},
  }),
);

interface Props {
  topChild?: ReactNode;
  bottomChild?: ReactNode;
  topStyle?: StyleProp<ViewStyle>;
  bottomStyle?: StyleProp<ViewStyle>;
  /** How far the lower part reaches over the upper one, whose content stays clear of it. */
  overlap?: number | undefined;
}

/** The rounded head of a screen above its body. */
export const DoubleBackground = ({topChild, bottomChild, topStyle, bottomStyle, overlap}: Props) => {
  const styles = useStyles(stylesUpdater);
  return (
    <>
      <View
        style={[
          styles.top,
          topStyle,
          overlap !== undefined && {marginBottom: -overlap, paddingBottom: overlap},
        ]}
      >
        {topChild}
      </View>
      <View style={[styles.bottom, bottomStyle]}>{bottomChild}</View>
    </>
  );
};
DoubleBackground.displayName = 'DoubleBackground';
