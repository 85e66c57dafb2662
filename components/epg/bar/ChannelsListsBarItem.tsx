/*
 * Draws the channel list part of the bar in one of two forms. With activatable set, it passes its
 * props on to ChannelsListsMenu, which has the buttons; otherwise it draws an icon and a label
 * that cannot be pressed.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {featureFlags} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChannelsListsMenu, type ChannelsListsMenuProps} from './ChannelsListsMenu';

const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', height: '100%', marginEnd: 50},
    text: {marginStart: dimensions.margins.small, color: epgScreen.grid.bar.text},
  }),
);

export const ChannelsListsBarItem = memo(function ChannelsListsBarItem({
  activatable,
  ...menu
}: ChannelsListsMenuProps & {activatable?: boolean | undefined}) {
  // The hooks stand before the early returns, as React needs the same calls in every render.
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  if (activatable) return <ChannelsListsMenu {...menu} />;
  // Checked for the plain form only: the menu tests the flag itself and can show its other buttons
  // without the lists.
  if (!featureFlags.channelLists) return null;
  return (
    <View style={[styles.row, menu.style]}>
      <Icon type={IconType.ChannelsList} size={31} />
      <ZelvoText textType={TextType.Callout} style={styles.text}>
        {t('epg.allChannels')}
      </ZelvoText>
    </View>
  );
});
