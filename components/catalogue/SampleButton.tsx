/*
 * Draws a plain box with a label in the colours of a given look; it can't be pressed or focused.
 */
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import type {Look} from './focusStates';
import {lookStyles} from './lookStyles';

interface Props {
  label: string;
  look: Look;
}

/** A control in one of its states. */
export function SampleButton({label, look}: Props) {
  const styles = useStyles(lookStyles);
  // The default applies when a look has no border, so borderColor is set either way and replaces
  // any colour from the button style.
  const {text: color, background: backgroundColor, border: borderColor = 'transparent'} = look;
  return (
    <View style={[styles.button, {backgroundColor, borderColor}]}>
      <ZelvoText numberOfLines={1} textType={TextType.ButtonsSettings} style={{color}}>
        {label}
      </ZelvoText>
    </View>
  );
}
