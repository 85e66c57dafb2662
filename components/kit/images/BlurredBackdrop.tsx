import {View, type ViewProps} from 'react-native';

export interface BlurredBackdropProps extends ViewProps {
  blurAmount: number;
  blurRadius: number;
}

export const BlurredBackdrop = ({
  blurAmount,
  blurRadius: _blurRadius,
  style,
  ...props
}: BlurredBackdropProps) => {
  const filter = `blur(${blurAmount}px)`;
  // The toolkit's types know neither name; Safari knows the second one only.
  const blur: object = {backdropFilter: filter, WebkitBackdropFilter: filter};
  return <View {...props} style={[style, blur]} />;
};
