/*
 * Renders the heading of a settings sub-screen from one string or from a list of segments with
 * their own weight. The platform picks the shape: a bordered pill off big screens, upper-case text
 * over a thin line on them. Text styles are shared by the outer text and its segments.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {inputs, margins, opacity} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen, elipseSwitch}) =>
  createStyles({
    bar: {
      alignSelf: isPhone ? 'stretch' : 'center',
      justifyContent: 'center',
      marginHorizontal: 35,
      marginTop: isBigScreen ? margins.xLarge : 0,
      marginBottom: margins.xLarge,
    },
    pill: {
      borderWidth: 2,
      // Faint: it is a heading, and must not invite a tap.
      borderColor: transparent(settingsScreen.settingsTextBar.border, opacity.xxlow),
      backgroundColor: elipseSwitch.background,
      paddingHorizontal: isTablet ? 64 : margins.large,
    },
    text: {color: settingsScreen.settingsTextBar.text, textAlign: 'center'},
    underline: {
      height: 4,
      borderRadius: 2,
      opacity: 0.5,
      marginTop: margins.small,
      backgroundColor: settingsScreen.underlineBackground,
    },
  }),
);

/**
 * Segments are joined without a separator, so any space between them must be part of their text.
 * Their texts serve as React keys and must differ within one bar.
 */
export type BarText = string | readonly {text: string; weight?: 'bold' | undefined}[];

/** What a settings sub-screen is about: in a pill under the finger, underlined on big screens. */
export function SettingsTextBar({text, height}: {text: BarText; height?: number | undefined}) {
  const styles = useStyles(stylesUpdater);
  // The default height matters only for the pill; on big screens a missing height sets no minimum.
  const pillHeight = height ?? inputs.height;
  // Half the height as radius makes the ends round: 50 gives 25, and 51 is rounded down to 25 too.
  // The height is a minimum, so longer text can make the pill taller while the radius stays.
  const shape = isBigScreen
    ? {minHeight: height}
    : [styles.pill, {minHeight: pillHeight, borderRadius: Math.floor(pillHeight / 2)}];

  return (
    <View style={[styles.bar, shape]}>
      <ZelvoText
        testID="bar_text"
        textType={isBigScreen ? TextType.SettingsSubheadBold : TextType.SettingsSubhead}
        upperCase={isBigScreen}
        style={styles.text}
      >
        {typeof text === 'string'
          ? text
          : text.map(segment => (
              <ZelvoText
                key={segment.text}
                textType={segment.weight === 'bold' ? TextType.SettingsSubheadBold : TextType.SettingsSubhead}
                upperCase={isBigScreen}
                style={styles.text}
              >
                {segment.text}
              </ZelvoText>
            ))}
      </ZelvoText>
      {isBigScreen && <View style={styles.underline} />}
    </View>
  );
}
