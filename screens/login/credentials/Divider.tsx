/*
 * Draws a label with a line on either side, all in the primary button's unfocused text colour.
 */
import {View} from 'react-native';
import {formStyles} from '@/components/form/formStyles';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';

/**
 * Both lines have flex 1 and share equally what the label leaves. In a mobile row 400 wide, a
 * label of 60 with margins of 18 on each side leaves (400 - 60 - 36) / 2 = 152 for each line.
 */
const stylesUpdater = new StylesUpdater(({button}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', marginTop: dimensions.margins.large},
    line: {flex: 1, height: isMobile ? 1 : 2, backgroundColor: button.primary.text.unfocused},
    label: {
      color: button.primary.text.unfocused,
      marginHorizontal: getValue({mobile: 18, tablet: 23, defaultValue: 43}),
    },
  }),
);

/** A word between two lines. */
export function Divider({label}: {label: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[formStyles.column, styles.row]}>
      <View style={styles.line} />
      <ZelvoText textType={TextType.Body} style={styles.label}>
        {label}
      </ZelvoText>
      <View style={styles.line} />
    </View>
  );
}
