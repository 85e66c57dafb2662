/*
 * Draws a row of up to three independent parts: the channel lists, a button to the TV guide and a
 * button that jumps to now. A feature flag switches the first, and props switch the other two.
 * Presses go to the parent's callbacks, and only the guide button has an action of its own to fall
 * back on.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useNavigation} from '@/foundation/hooks';
import {featureFlags} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {ContentLocation} from '@/mw/playback/ContentLocation';

/**
 * The id is what onChannelsListPress receives. The name is kept as a key and translated at render,
 * so it follows the language.
 */
const channelLists = [{id: 'default', nameKey: 'common.allChannels'}];
const theme = ZelvoButtonTheme.Secondary;

/**
 * The row style serves both the whole bar and the group of lists within it, so a change to the gap
 * moves both.
 */
const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      columnGap: dimensions.margins.small,
    },
    label: {color: epgScreen.label},
  }),
);

export interface ChannelsListsMenuProps {
  onChannelsListPress?: ((listId: string) => void) | undefined;
  showEPGButton?: boolean | undefined;
  /** In place of opening the guide. */
  onEPGButtonPress?: (() => void) | undefined;
  showJumpToNowButton?: boolean | undefined;
  onJumpToNowPress?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * memo compares props by identity: a style or callback created anew in the parent's render makes
 * this render again.
 */
export const ChannelsListsMenu = memo(function ChannelsListsMenu({
  onChannelsListPress,
  showEPGButton,
  onEPGButtonPress,
  showJumpToNowButton,
  onJumpToNowPress,
  style,
}: ChannelsListsMenuProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // Used when the parent gives no onEPGButtonPress. Without a navigation object the press does
  // nothing.
  const openGuide = () => navigation?.navigate(AppRoutes.Epg, {contentLocation: ContentLocation.EPG});
  return (
    <View style={[styles.row, style]}>
      {featureFlags.channelLists && (
        <View style={styles.row}>
          <ZelvoText
            textType={TextType.Callout}
            numberOfLines={1}
            style={styles.label}
          >{`${t('common.channelList')}:`}</ZelvoText>
          {channelLists.map(({id, nameKey}) => (
            <ZelvoButton key={id} theme={theme} text={t(nameKey)} onPress={() => onChannelsListPress?.(id)} />
          ))}
        </View>
      )}
      {showEPGButton && (
        <ZelvoButton
          theme={theme}
          text={t('common.tvGuide')}
          onPress={onEPGButtonPress ?? openGuide}
          testID="button_tv_guide"
        />
      )}
      {showJumpToNowButton && (
        <ZelvoButton theme={theme} text={t('common.now')} onPress={onJumpToNowPress} testID="button_now" />
      )}
    </View>
  );
});
// Names the memo wrapper itself, for React's developer tools.
ChannelsListsMenu.displayName = 'ChannelsListsMenu';
