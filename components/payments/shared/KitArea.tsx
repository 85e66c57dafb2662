import type {RefObject} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {focusFirstField, KitContainer} from '@/platform/payments/KitContainer';

const stylesUpdater = new StylesUpdater(({focusableTextInput}) =>
  createStyles({
    area: {
      ...defaultStyles.noOutline,
      padding: 4,
      borderWidth: 3,
      borderColor: 'transparent',
      borderRadius: 16,
    },
    focused: {borderColor: focusableTextInput.border.focused},
  }),
);

interface Props {
  containerRef: RefObject<HTMLDivElement | null>;
  style?: StyleProp<ViewStyle>;
}

/** The place of a provider's form. The keys reach it as one element, and OK leads into its fields. */
export function KitArea({containerRef, style}: Props) {
  const styles = useStyles(stylesUpdater);
  const form = (
    <View style={style}>
      <KitContainer ref={containerRef} />
    </View>
  );
  if (!isBigScreen) return form;
  return (
    <Interactive
      activeOpacity={1}
      nativeFocusOnHover={false}
      focusOnPress={false}
      onPress={() => focusFirstField(containerRef.current)}
      style={styles.area}
      styleFocused={styles.focused}
      testID="payment_form"
    >
      {form}
    </Interactive>
  );
}
