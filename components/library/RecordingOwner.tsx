/*
 * Looks up the profile behind a recording and supplies a function that draws its name next to a
 * user icon. The lookup happens when the renderer is requested, not when the row is drawn.
 */
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

export const recordingIconSize = 15;

const stylesUpdater = new StylesUpdater(({libraryScreen}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', gap: dimensions.margins.xsmall},
    name: {color: libraryScreen.title},
    iconColor: libraryScreen.title,
  }),
);

function RecordingOwner({name}: {name: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      <Icon type={IconType.UserAvatar} size={recordingIconSize} color={styles.iconColor} />
      <ZelvoText textType={TextType.CalloutSmall} numberOfLines={1} style={styles.name}>
        {name}
      </ZelvoText>
    </View>
  );
}

/** A tile's second row: the profile that made the recording, if it still exists. */
export function getOwnerRenderer({profileId}: RecordingObject) {
  // No match leaves owner undefined, and that is returned in place of a renderer, so the caller
  // can tell that there is no row to draw.
  const owner = mw.customer.profiles.find(({id}) => id === profileId);
  // The name is read when the row is drawn, from the profile found above.
  return owner && (() => <RecordingOwner name={owner.name} />);
}
