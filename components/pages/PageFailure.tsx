import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useIsStackScreen} from '@/foundation/hooks';
import {isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    area: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: margins.xLarge,
      padding: margins.xxLarge,
      paddingBottom: '10%',
      pointerEvents: 'box-none',
    },
    text: {color: defaultColors.text, textAlign: 'center'},
  }),
);

/**
 * In place of a page that did not come, or with `isOffline` its code. It is asked for again by itself; a television's
 * focus stays in the menu, and comes to the button only above other pages, where there is no menu.
 */
export function PageFailure({isOffline = false, onRetry}: {isOffline?: boolean; onRetry: () => void}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isPushed = useIsStackScreen();
  return (
    <View style={styles.area} testID="page_failure">
      <ZelvoText textType={TextType.Body} style={styles.text}>
        {t(isOffline ? 'common.noInternetConnectionMessage' : 'common.unexpectedError')}
      </ZelvoText>
      {(!isTV || isPushed) && <ZelvoButton text={t('common.tryAgain')} onPress={onRetry} />}
    </View>
  );
}
