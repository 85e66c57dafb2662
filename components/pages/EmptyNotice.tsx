/*
 * Lays a translated message over the whole area of its parent, centred across and a little above
 * the middle.
 */
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';

/**
 * The notice covers everything beneath it, so `pointerEvents: 'none'` is needed to let touches
 * reach the list. The bottom padding is what lifts the text above the middle.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    area: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'center',
      paddingBottom: '10%',
      pointerEvents: 'none',
    },
    text: {color: defaultColors.text, textAlign: 'center'},
  }),
);

/** Over a list that has come and holds nothing. */
export function EmptyNotice() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.area} testID="grid_empty">
      <ZelvoText textType={TextType.Body} style={styles.text}>
        {t('search.noResults')}
      </ZelvoText>
    </View>
  );
}
