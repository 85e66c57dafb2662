/*
 * Draws a plain settings row with a label at one end and a read-only value at the other. It holds
 * no state, and its colours come from the current theme through `useStyles`.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsLabel} from '@/components/settings/SettingsLabel';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * `flexShrink` lets a long value give way and wrap instead of running out of the row. Only mobile
 * adds a margin at the sides.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginBottom: dimensions.margins.xxLarge,
      marginHorizontal: isMobile ? dimensions.settings.container.padding : 0,
    },
    value: {flexShrink: 1, color: settingsScreen.mobile.profile.clickableOption.title},
  }),
);

export default function SettingsSimpleOption({title, value}: {title: string; value: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      <SettingsLabel label={title} />
      <ZelvoText textType={TextType.Body1} style={styles.value}>
        {value}
      </ZelvoText>
    </View>
  );
}
SettingsSimpleOption.displayName = 'SettingsSimpleOption';
