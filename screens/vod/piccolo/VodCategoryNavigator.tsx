import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {ModalSelectorButton} from '@/components/kit/selectors/ModalSelectorButton';
import {createStyles} from '@/components/kit/styling';
import type {VodCategory} from '@/components/pages/data/vodCategory';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {CategoryHeaderPiccolo} from './CategoryHeaderPiccolo';

const {buttons, margins} = dimensions;
export const navigatorHeight = buttons.standard + 2 * margins.small;

const styles = createStyles({
  navigator: {height: navigatorHeight, justifyContent: 'center'},
  list: {paddingStart: margins.large, paddingEnd: 90, gap: margins.small, alignItems: 'center'},
  item: {width: 280, height: buttons.standard},
  selector: {paddingHorizontal: margins.large, alignItems: isPhone ? 'stretch' : 'center'},
  selectorButton: isPhone ? {width: '100%'} : {minWidth: 335},
});

interface SelectorProps {
  categories: readonly VodCategory[];
  onPress: (category: VodCategory) => void;
}

const CategorySelector = ({categories, onPress}: SelectorProps) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.list}>
    {categories.map(category => (
      <ZelvoButton
        key={category.slug?.slug}
        text={category.label}
        theme={ZelvoButtonTheme.Secondary}
        size={ButtonSize.L}
        style={styles.item}
        testID={`category_button_${StringUtils.humanCaseToSnakeCase(category.label)}`}
        onPress={() => onPress(category)}
      />
    ))}
  </ScrollView>
);

function VodSubCategoryButton({categories, onPress}: SelectorProps) {
  const {t} = useTranslation();
  return (
    <ModalSelectorButton
      label={t('vod.selectSubcategory')}
      title={t('vod.subcategory')}
      theme={ZelvoButtonTheme.Secondary}
      options={categories.map((value, index) => ({key: `${index}`, label: value.label, value}))}
      style={styles.selector}
      buttonStyle={styles.selectorButton}
      onSelected={onPress}
    />
  );
}

interface Props {
  category: VodCategory;
  shouldDisplayHeader?: boolean;
  onSubCategoryPress: (category: VodCategory) => void;
  onBackPress: () => void;
}

/** The ways into the sub-categories: a row of buttons, or one that opens a list. */
export function VodCategoryNavigator({
  category,
  shouldDisplayHeader = true,
  onSubCategoryPress,
  onBackPress,
}: Props) {
  const {label, children, inlineSubcategories, slug} = category;
  const showBackButton = useIsStackScreen();
  const Selector = inlineSubcategories ? CategorySelector : VodSubCategoryButton;
  return (
    <View testID={`category_navigator_${StringUtils.humanCaseToSnakeCase(label)}`}>
      {shouldDisplayHeader && <CategoryHeaderPiccolo title={label} {...{showBackButton, onBackPress}} />}
      {children.length > 0 && (
        <View style={styles.navigator}>
          <Selector key={slug?.slug} categories={children} onPress={onSubCategoryPress} />
        </View>
      )}
    </View>
  );
}
