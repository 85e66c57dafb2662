/*
 * Draws a small translated button at the top end of its parent and passes the press on. It is
 * placed absolutely, so it takes no room from its siblings and needs a parent that bounds the
 * area.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The background colour comes from the theme, hence an updater instead of fixed styles; `end`
 * follows the writing direction.
 */
const stylesUpdater = new StylesUpdater(({tags}) =>
  createStyles({
    place: {
      position: 'absolute',
      top: dimensions.margins.xsmall,
      end: dimensions.margins.large,
      borderRadius: RADIUS,
      backgroundColor: tags.dateTime.background,
    },
  }),
);

/** Lies over the end of the time bar. */
export function EpgNowButton({onPress}: {onPress: () => void}) {
  const {t} = useTranslation();
  return (
    <View style={useStyles(stylesUpdater).place}>
      <ZelvoButton
        theme={ZelvoButtonTheme.Quinary}
        size={ButtonSize.M}
        text={t('epg.now')}
        onPress={onPress}
      />
    </View>
  );
}
