import {useCallback} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {GradientFill, GradientFillDirection} from '@/components/kit/images';
import {FiniteList, ListMode, type ItemState} from '@/components/kit/lists/finite';
import {Modal} from '@/components/kit/popups';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useComparedMemo, useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {arrowWidth, ProfileSelectArrow} from './ProfileSelectArrow';
import {ProfileSelectGrossoItem} from './ProfileSelectGrossoItem';
import type {ProfileChoiceProps} from './ProfileSelectProps';
import {ProfileSwitcherActionType} from './profileSwitcherItem';

const {AddNew} = ProfileSwitcherActionType;
const listHeight = 526;
const itemsInView = 5;
const arrowInsets = {left: -arrowWidth, right: -arrowWidth};

const stylesUpdater = new StylesUpdater(({settingsScreen}) => {
  const {profileSelect} = settingsScreen.bigScreen;
  return {
    ...createStyles({
      heading: {flex: 1, justifyContent: 'flex-end', paddingTop: dimensions.margins.xLarge},
      title: {color: profileSelect.name, textAlign: 'center'},
      // Gives way in a low window, where the title would be cut.
      titleGap: {height: dimensions.margins.huge, flexShrink: 1},
      content: {alignItems: 'center'},
      buttons: {flex: 1, flexDirection: 'row', justifyContent: 'center'},
      button: {minWidth: 280, height: dimensions.buttons.large, marginHorizontal: dimensions.margins.small},
    }),
    gradient: [profileSelect.background.gradient.start, profileSelect.background.gradient.stop],
  };
});

/** A row of round pictures on the whole screen. */
export function ProfileSelectGrosso({
  profiles,
  currentProfile,
  title,
  onSelect,
  onClose,
  onAddNewPress,
  preventClosingOnBack = false,
  hasLogoutButton = false,
  onLogout,
  initialFocusStrategy = 'current',
}: ProfileChoiceProps) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const styles = useStyles(stylesUpdater);
  const {size} = useScreenInfo();
  const width = size.width - 414;
  const itemWidth = width / itemsInView;

  const canAdd = onAddNewPress !== undefined && currentProfile?.isMain === true;
  // The list holds ids: it stays where it is while the profiles behind them are loaded anew.
  const items = useComparedMemo(
    () => [...(canAdd ? [AddNew] : []), ...profiles.map(({id}) => id)],
    [canAdd, profiles],
  );
  const dataFetcherFactory = useDataFetcherFactoryFromArray(items);
  const getItemLayout = useCallback(() => ({width: itemWidth, height: listHeight}), [itemWidth]);
  const renderItem = useCallback(
    ({item: id, focused, size: itemSize, nearViewPort}: ItemState<string>) =>
      nearViewPort && (
        <ProfileSelectGrossoItem
          item={profiles.find(profile => profile.id === id) ?? AddNew}
          focused={focused}
          size={itemSize}
        />
      ),
    [profiles],
  );
  const isCurrentListed = initialFocusStrategy === 'current' && items.includes(currentProfile?.id ?? '');
  const initialId = isCurrentListed ? currentProfile?.id : profiles[0]?.id;
  const isItemSelected = useCallback((id: string) => id === initialId, [initialId]);
  const press = (id: string) => (id === AddNew ? onAddNewPress?.() : onSelect(id));

  const buttons = [
    {text: t('common.logout'), onPress: hasLogoutButton ? onLogout : undefined},
    {text: t('common.close'), onPress: preventClosingOnBack ? undefined : onClose},
  ];
  return (
    <Modal
      visible
      onClose={onClose}
      preventClosingOnBack={preventClosingOnBack}
      focusEnterStrategy="byPriority"
      contentStyle={[styles.content, size]}
    >
      <GradientFill colors={styles.gradient} direction={GradientFillDirection.DiagonalLeft} />
      <View style={styles.heading}>
        <ZelvoText textType={TextType.ProfileSelectorTitle} style={styles.title}>
          {title}
        </ZelvoText>
        <View style={styles.titleGap} />
      </View>
      <View style={{width, height: listHeight}}>
        <FiniteList
          horizontal
          focusOnAppear
          focusPriority={1}
          listMode={ListMode.Carousel}
          dataFetcherFactory={dataFetcherFactory}
          dataRefreshDebounceDelay={100}
          getItemLayout={getItemLayout}
          renderItem={renderItem}
          isItemSelected={isItemSelected}
          fixedFocusPosition={Math.floor(width / 2 - itemWidth / 2)}
          navigationArrowsInsets={arrowInsets}
          renderNavigationArrow={arrow => <ProfileSelectArrow {...arrow} />}
          onPress={press}
          style={defaultStyles.noOutline}
          debugName="ProfileSelect"
        />
      </View>
      <View style={styles.buttons}>
        {buttons.map(
          ({text, onPress}) =>
            onPress && (
              <ZelvoButton
                key={text}
                theme={ZelvoButtonTheme.Primary}
                text={toUpperCase(text)}
                onPress={() => onPress()}
                style={styles.button}
              />
            ),
        )}
      </View>
    </Modal>
  );
}
ProfileSelectGrosso.displayName = 'ProfileSelectGrosso';
