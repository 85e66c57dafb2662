import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {FocusedSpinner} from '@/components/pages/FocusedSpinner';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Vod} from './useVodCategory';

const stylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({
    center: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: dimensions.margins.xLarge,
      padding: dimensions.margins.xLarge,
    },
    text: {color: vodScreen.label, textAlign: 'center'},
  }),
);

/** Stands for a category that is on its way or has failed to come. */
export function CategoryStatus({loading, hasFailed, isRoot, refresh}: Vod) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  if (!loading && !hasFailed) return null;
  // At the root the focus stays in the menu.
  const Spinner = isRoot ? PageSpinner : FocusedSpinner;
  return (
    <View style={styles.center}>
      {loading ? (
        <Spinner />
      ) : (
        <>
          <ZelvoText textType={TextType.Headline} style={styles.text}>
            {t('common.unexpectedError')}
          </ZelvoText>
          <ZelvoButton hasTvPreferredFocus text={t('common.retry')} testID="button_retry" onPress={refresh} />
        </>
      )}
    </View>
  );
}
