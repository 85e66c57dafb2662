/*
 * Centres a title in a bar of fixed height, coloured by the settings theme.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * As the height does not depend on the text, whatever stands below keeps its place when the title
 * is empty or changes between steps.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    header: {height: dimensions.wizard.title.height, alignItems: 'center', justifyContent: 'center'},
    title: {color: settingsScreen.title},
  }),
);

/** The title of a wizard on big screens. */
export function Header({title = ''}: {title?: string | undefined}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.header}>
      <ZelvoText textType={TextType.Headline} style={styles.title} testID="title">
        {title}
      </ZelvoText>
    </View>
  );
}
