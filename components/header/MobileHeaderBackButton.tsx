/*
 * Draws a pressable back button in a header for as long as an external manager says that it should
 * be shown.
 */
import {useSyncExternalStore} from 'react';
import {Pressable, type StyleProp, type ViewStyle} from 'react-native';
import {Log} from '@/foundation/core/log';
import {BackButton} from './BackButton';
import {MobileBackButtonManager} from './MobileBackButtonManager';

type Props = {onPress?: (() => void) | undefined; style?: StyleProp<ViewStyle>};

/** The stack's own way back; switched off, it leaves nothing that could take a touch. */
export function MobileHeaderBackButton({onPress, style}: Props) {
  // React calls both functions bare, so neither may rely on `this`. A change that the manager
  // announces redraws the button by itself, without new props.
  const shouldDisplay = useSyncExternalStore(
    MobileBackButtonManager.subscribe,
    MobileBackButtonManager.shouldDisplay,
  );
  Log.info('MobileHeaderBackButton', 'Rendering back button with shouldDisplay =', shouldDisplay);
  if (!shouldDisplay) return null;
  return (
    <Pressable role="button" onPress={onPress} style={style} testID="button_back">
      <BackButton />
    </Pressable>
  );
}
