import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {TAFocusReporter} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Size} from '@/foundation/ui/screen';
import {AvatarImage} from './AvatarImage';
import {avatarSize, FocusFrame} from './FocusFrame';
import {getProfileSwitcherLabel, isProfileDataType, type ProfileSwitcherItem} from './profileSwitcherItem';

const {medium, xLarge, xxLarge} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({settingsScreen}) => {
  const {name} = settingsScreen.bigScreen.profileSelect.item;
  return createStyles({
    item: {alignItems: 'center'},
    label: {color: name, textAlign: 'center', marginTop: xxLarge, marginHorizontal: xLarge},
    focusedLabel: {marginTop: medium, marginHorizontal: 0},
  });
});

const getTestID = (item: ProfileSwitcherItem): string =>
  `button_${isProfileDataType(item) ? item.name.toLowerCase().replace(/\s+/g, '_') : 'add_new_profile'}`;

interface Props {
  item: ProfileSwitcherItem;
  focused: boolean;
  size: Size;
}

/** One profile of the row; the list hears its press. */
export function ProfileSelectGrossoItem({item, focused, size}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const view = useRef<View>(null);
  useLazyEffect(() => {
    if (focused) TAFocusReporter.reportFocusByRef(view);
  }, [focused]);
  return (
    <View ref={view} style={[styles.item, size]} testID={getTestID(item)}>
      <FocusFrame focused={focused}>
        {isProfileDataType(item) ? (
          <AvatarImage avatar={item.avatar} size={avatarSize} />
        ) : (
          <Icon type={IconType.PlusCircle} size={avatarSize} />
        )}
      </FocusFrame>
      <ZelvoText
        numberOfLines={4}
        textType={focused ? TextType.ProfileSelectorItemFocused : TextType.ProfileSelectorItem}
        style={[styles.label, focused && styles.focusedLabel]}
      >
        {getProfileSwitcherLabel(t, item)}
      </ZelvoText>
    </View>
  );
}
ProfileSelectGrossoItem.displayName = 'ProfileSelectGrossoItem';
