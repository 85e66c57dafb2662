import {View} from 'react-native';
import {InlineBackButton} from '@/components/kit/inputs/InlineBackButton';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const {screen, margins, backButton} = dimensions;
const stylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      height: screen.header.height,
      paddingHorizontal: margins.large,
    },
    title: {flex: 1, textAlign: 'center', color: vodScreen.navigator.text.unfocused},
    counterweight: {width: backButton.size},
  }),
);

interface Props {
  title: string;
  showBackButton: boolean;
  onBackPress: () => void;
}

/** A category's title, where no header of the screen shows it. */
export function CategoryHeaderPiccolo({title, showBackButton, onBackPress}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      {showBackButton && <InlineBackButton onPress={onBackPress} />}
      <ZelvoText
        textType={TextType.Headline}
        numberOfLines={1}
        style={styles.title}
        testID={`category_navigator_header_${StringUtils.humanCaseToSnakeCase(title)}`}
      >
        {title}
      </ZelvoText>
      {showBackButton && <View style={styles.counterweight} />}
    </View>
  );
}
