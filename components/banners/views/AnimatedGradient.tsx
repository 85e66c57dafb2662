import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {GradientFill, GradientFillDirection} from '@/components/kit/images';

interface Props {
  /** From where a line of text starts. */
  colors: readonly string[];
  locations: readonly number[];
  animationDuration: number;
}

/** A sideways gradient that passes over to new colours: two layers take turns. */
export const AnimatedGradient = ({colors, locations, animationDuration}: Props) => {
  const [{layers, front}, setState] = useState({layers: [colors, colors], front: 0});
  if (layers[front]?.join() !== colors.join())
    setState({layers: layers.map((layer, index) => (index === front ? layer : colors)), front: 1 - front});
  return layers.map((layer, index) => (
    <FadingView
      key={index}
      opacity={Number(index === front)}
      duration={animationDuration}
      style={StyleSheet.absoluteFill}
    >
      <GradientFill colors={layer} locations={locations} direction={GradientFillDirection.Horizontal} />
    </FadingView>
  ));
};
