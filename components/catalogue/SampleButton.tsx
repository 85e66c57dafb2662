import {View} from 'react-native';
import {Icon, type IconType} from '@/components/icons';
import {useStyles} from '@/components/styling';
import {TextType, ZelvoText} from '@/components/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Look} from './focusStates';
import {lookStyles} from './lookStyles';

interface Props {
  label: string;
  look: Look;
  isRound?: boolean | undefined;
  icon?: IconType;
}

/** A control in one of its states. */
export function SampleButton({label, look, isRound, icon}: Props) {
  const styles = useStyles(lookStyles);
  const {text: color, background: backgroundColor, border: borderColor = 'transparent'} = look;
  return (
    <View style={[styles.button, isRound && styles.roundButton, {backgroundColor, borderColor}]}>
      {icon !== undefined && <Icon type={icon} size={dimensions.icon.xxsmall} color={color} />}
      <ZelvoText numberOfLines={1} textType={TextType.ButtonsSettings} style={{color}}>
        {label}
      </ZelvoText>
    </View>
  );
}
