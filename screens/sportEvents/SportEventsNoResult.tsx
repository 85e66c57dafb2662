/*
 * Fills the screen with a centred message that no events match, and a button that leaves resetting
 * the filters to the parent.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

/**
 * An updater instead of fixed styles, because the text colour comes from the `defaultColors`
 * passed in; `useStyles` turns it into styles inside the component.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    area: {flex: 1, alignItems: 'center', justifyContent: 'center', padding: margins.large},
    text: {color: defaultColors.text, textAlign: 'center', marginBottom: margins.large},
  }),
);

export const SportEventsNoResult = ({onResetFilters}: {onResetFilters: () => void}) => {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.area}>
      <ZelvoText textType={TextType.SubheadBold} style={styles.text}>
        {t('sportEvent.filter.noData')}
      </ZelvoText>
      <ZelvoButton text={t('sportEvent.filter.reset')} onPress={onResetFilters} />
    </View>
  );
};
