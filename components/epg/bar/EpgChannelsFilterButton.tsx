/*
 * Shows the active channel filter on a button and opens the dialog that changes it. Label and
 * marked option both come from useChannelList; a choice is not kept here but stored in the profile
 * by ChannelFilterSelect. The button stands either in place or in the portal at the bottom tab
 * bar, while the dialog is rendered outside both.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {NavigationFocusGuard} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {useChannelList} from '@/components/kit/mwHooks/useChannelList';
import {NamedPortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {bottomTabBarPortalName} from '@/components/navigation/bottomTabBarPortals';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {mw} from '@/mw/mw';
import {EpgChannelListName} from '../shared/EpgChannelListName';
import {getFilterButtonLabel, getFilterName} from './channelFilters';
import {ChannelFilterSelect} from './ChannelFilterSelect';

/**
 * The width limit, 400 on tablets and 250 elsewhere, is there because a genre's name can be of any
 * length.
 */
const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'center',
      borderRadius: RADIUS,
      marginVertical: dimensions.channelsFilterButton.marginVertical,
    },
    // The pale button lies over the tiles of the grid.
    backing: {
      paddingStart: dimensions.margins.medium,
      borderRadius: dimensions.maxRadius,
      backgroundColor: epgScreen.grid.detailsPopup.background,
    },
    button: {maxWidth: getValue({tablet: 400, defaultValue: 250})},
    afterIcon: {marginStart: dimensions.margins.small},
    iconColor: epgScreen.icon,
  }),
);

interface Props {
  /**
   * Changes more than the icon: the button also gets another theme and a margin, and the row gets
   * its backing. With inlineButton the icon and the backing are left out, but the theme and the
   * margin still change.
   */
  isIconVisible?: boolean | undefined;
  /** Stands where it is put, not above the tab bar. */
  inlineButton?: boolean | undefined;
}

/** Shows and changes which channels the lists hold. */
export function EpgChannelsFilterButton({isIconVisible = false, inlineButton = false}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {channelList} = useChannelList();
  // Read once, when the button mounts, so the options and their order stay the same while it is on
  // screen.
  const [filters] = useState(() => [
    EpgChannelListName.All,
    EpgChannelListName.Favorite,
    ...mw.catalog.getChannelsGenres(),
  ]);
  const [isOpen, setOpen] = useState(false);

  // Built once for both places, so the label, the press and the test id cannot drift apart.
  const button = (
    <ZelvoButton
      text={getFilterButtonLabel(channelList, t)}
      theme={isIconVisible ? ZelvoButtonTheme.Secondary : ZelvoButtonTheme.Quinary}
      style={[styles.button, isIconVisible && styles.afterIcon]}
      onPress={() => setOpen(true)}
      testID="epg_filter_button"
    />
  );
  // The dialog is mounted only while it is open, so each opening starts afresh with the filter
  // selected at that time.
  return (
    <>
      {inlineButton ? (
        button
      ) : (
        <NavigationFocusGuard>
          <NamedPortal name={bottomTabBarPortalName}>
            <View style={[styles.row, isIconVisible && styles.backing]} testID="filter_button">
              {isIconVisible && (
                <Icon
                  type={IconType.EPGChannelsFilter}
                  size={dimensions.icon.xxsmall}
                  color={styles.iconColor}
                />
              )}
              {button}
            </View>
          </NamedPortal>
        </NavigationFocusGuard>
      )}
      {isOpen && (
        <ChannelFilterSelect
          filters={filters}
          selected={getFilterName(channelList)}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}
