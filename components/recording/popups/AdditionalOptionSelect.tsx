import {Checkbox} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {Icon, type IconType} from '@/components/kit/icons';
import {Toggle} from '@/components/kit/selectors/Toggle';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon: iconSizes, margins, opacity} = dimensions;
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: margins.small,
      marginTop: margins.medium,
      ...(isPhone ? {width: 300} : {maxWidth: 390}),
    },
    label: {flexGrow: 1, flexShrink: 1, color: popup.text},
    dimmed: {opacity: opacity.xlow},
  }),
);

interface Props {
  label: string;
  icon?: IconType;
  selected: boolean;
  disabled?: boolean;
  /** Hears the state that is asked for. */
  onPress?: ((selected: boolean) => void) | undefined;
}

export function AdditionalOptionSelect({label, icon, selected, disabled = false, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  const toggle = () => onPress?.(!selected);
  return (
    <FocusParent debugName="RecordingOptions.AdditionalOptionSelect" style={styles.row}>
      <ZelvoText
        textType={TextType.GuardTime}
        numberOfLines={2}
        style={[styles.label, disabled && styles.dimmed]}
      >
        {label}
      </ZelvoText>
      {icon && <Icon type={icon} size={isBigScreen ? iconSizes.small : iconSizes.xxsmall} />}
      {isBigScreen ? (
        <Toggle value={selected} disabled={disabled} width={70} height={40} onPress={toggle} />
      ) : (
        <Checkbox selected={selected} disabled={disabled} onPress={toggle} />
      )}
    </FocusParent>
  );
}
AdditionalOptionSelect.displayName = 'AdditionalOptionSelect';
