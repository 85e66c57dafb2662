import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator, ScrollView, View, type StyleProp, type ViewStyle} from 'react-native';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {FocusParent} from '@/components/kit/focus';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Avatar} from '@/mw/customer/Avatar';
import {mw} from '@/mw/mw';
import {AvatarButton} from './AvatarButton';

const {margins, popup} = dimensions;
const columns = 3;
const visibleRows = 3.5;
const {currentSize, maxSize, itemMargin, spacing} = isBigScreen
  ? {currentSize: 200, maxSize: 160, itemMargin: margins.medium, spacing: margins.xxxLarge}
  : {currentSize: 100, maxSize: 100, itemMargin: margins.xsmall, spacing: margins.xLarge};

const styles = createStyles({
  centered: {alignItems: 'center', alignSelf: 'stretch'},
  grid: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', paddingBottom: spacing},
  cell: {alignItems: 'center', justifyContent: 'center'},
});

interface Props {
  currentAvatar: Avatar | undefined;
  onAvatarChanged: ((avatar: Avatar) => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The current avatar, which opens the choice of all. */
export function SettingsChangeAvatar({currentAvatar, onAvatarChanged, style}: Props) {
  const {t} = useTranslation();
  const {data: avatars, error, isMissing, reload} = useScreenData(() => mw.customer.getAvatars());
  const hasNone = isMissing || avatars?.length === 0;
  const [isOpen, setOpen] = useState(false);
  const room = useScreenInfo().size.width - 2 * popup.padding;
  const size = Math.min(Math.floor(room / columns - 2 * itemMargin), maxSize);
  const cell = size + 2 * itemMargin;

  const open = () => {
    setOpen(!hasNone);
    if (error && !hasNone) void reload();
  };
  const choose = (avatar: Avatar | undefined) => {
    if (avatar && avatar.id !== currentAvatar?.id) onAvatarChanged?.(avatar);
    setOpen(false);
  };

  return (
    <FocusParent style={[styles.centered, style]}>
      <AvatarButton avatar={currentAvatar} iconSize={currentSize} extraBorder={!isBigScreen} onPress={open} />
      <Popup
        visible={isOpen && !hasNone}
        title={t('settings.selectAvatar')}
        menuHasPreferredFocus
        actions={isBigScreen ? popupNegativeActions : []}
        negativeLabel={t('common.cancel')}
        onClose={() => setOpen(false)}
      >
        <FocusParent enterStrategy="byPriority" rememberLastFocused style={styles.centered}>
          {!avatars && <ActivityIndicator size="large" color={constColors.white} />}
          <ScrollView style={{maxHeight: visibleRows * cell + spacing}}>
            <View style={[styles.grid, {width: columns * cell}]}>
              {avatars?.map(avatar => (
                <View key={avatar.id} style={[styles.cell, {width: cell, height: cell}]}>
                  <AvatarButton
                    avatar={avatar}
                    iconSize={size}
                    selected={avatar.id === currentAvatar?.id}
                    onPress={choose}
                  />
                </View>
              ))}
            </View>
          </ScrollView>
        </FocusParent>
      </Popup>
    </FocusParent>
  );
}
