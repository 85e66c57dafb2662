import type {ComponentProps} from 'react';
import {View} from 'react-native';
import {isWeb} from '@/foundation/platform';

const [ltrProps, ltrStyle] = isWeb ? [{dir: 'ltr'}, undefined] : [{}, {direction: 'ltr'} as const];

/** All inside runs from left to right, and `left` is the left, in every reading direction. */
export const LtrView = ({style, ...props}: ComponentProps<typeof View>) => (
  <View {...props} {...ltrProps} style={[style, ltrStyle]} />
);
