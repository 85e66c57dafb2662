/*
 * Shows a picture above a translated, upper-cased message for a search without results, centred in
 * the space it is given and coloured by the theme.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {SvgMarkup} from '@/components/kit/images/SvgMarkup';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 219 143" fill="none" stroke="#fff" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round">
<path d="M118 128H66a6 6 0 0 1-6-6V16a6 6 0 0 1 6-6h54l24 24v22M120 10v18a6 6 0 0 0 6 6h18"/>
<path opacity=".5" d="M74 36h30M74 52h44M74 68h28M74 84h22M74 100h24"/>
<circle cx="134" cy="90" r="26"/><path d="M153 109l21 21M126 82l16 16m0-16l-16 16"/></svg>`;

/**
 * Chosen once, when the module loads: a phone gets 250 by 160, a tablet 351 by 225, anything else
 * 500 by 321. All three are close to the shape of the 219 by 143 view box.
 */
const [width, height] = isPhone ? [250, 160] : isTablet ? [351, 225] : [500, 321];

const stylesUpdater = new StylesUpdater(({searchScreen}) =>
  createStyles({
    column: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: dimensions.margins.large},
    text: {color: searchScreen.header},
  }),
);

export function NoResults() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // useExtraBottomPadding is a hook called within the JSX, so no conditional return may be put
  // before this one.
  return (
    <View style={useExtraBottomPadding(styles.column)} testID="search_no_results">
      <SvgMarkup markup={picture} {...{width, height}} />
      <ZelvoText textType={TextType.Title} style={styles.text}>
        {t('search.noResults', {postProcess: PostProcessors.ToUpperCase})}
      </ZelvoText>
    </View>
  );
}
