/*
 * Shows a picture that reacts to the mouse and swaps to a second picture while the pointer is over
 * it.
 */
import {useState} from 'react';
import {Image, View, type ImageSourcePropType, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';

const styles = createStyles({
  button: {position: 'absolute', cursor: 'pointer'},
  picture: {width: '100%', height: '100%'},
});

interface Props {
  source: ImageSourcePropType;
  /**
   * Without it, the picture stays the same under the pointer.
   */
  hoverSource?: ImageSourcePropType;
  style: StyleProp<ViewStyle>;
  onPress: () => void;
  testID: string;
}

/** A picture that the mouse presses; the focus stays where it is. */
export function ImageButton({source, hoverSource = source, style, onPress, testID}: Props) {
  const [isHovered, setHovered] = useState(false);
  // Preventing the default of the mouse press stops the browser from moving the focus, while the
  // click still follows. The loose type lets these web handlers through, which the props of View
  // do not declare.
  const mouse: object = {onClick: onPress, onMouseDown: (event: MouseEvent) => event.preventDefault()};
  return (
    <View
      {...mouse}
      onPointerEnter={() => setHovered(true)}
      onPointerLeave={() => setHovered(false)}
      style={[styles.button, style]}
      testID={testID}
    >
      <Image source={isHovered ? hoverSource : source} resizeMode="contain" style={styles.picture} />
    </View>
  );
}
