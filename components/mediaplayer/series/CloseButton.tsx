/*
 * Draws the back arrow in the theme's colour for the player screen and leaves it to the caller's
 * onPress what leaving means; EpisodeCard, for one, passes its onClose.
 */
import {memo} from 'react';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({playerScreen}) => ({color: playerScreen.closeIcon}));

/** The arrow that leads out of a view over the player. */
export const CloseButton = memo(function CloseButton({onPress}: {onPress: () => void}) {
  const {color} = useStyles(stylesUpdater);
  return (
    <Interactive onPress={onPress} testID="button_back">
      <Icon type={IconType.BackSTB} size={dimensions.icon.large} color={color} />
    </Interactive>
  );
});
