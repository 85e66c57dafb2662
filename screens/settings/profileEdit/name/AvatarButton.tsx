import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {IconButton} from '@/components/kit/inputs';
import {AvatarImage, IconRound} from '@/components/kit/profiles';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import type {Avatar} from '@/mw/customer/Avatar';

const ringWidth = isBigScreen ? 8 : 2;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({cover: {position: 'absolute', backgroundColor: settingsScreen.avatarSelectionCover}}),
);

interface Props {
  avatar: Avatar | undefined;
  iconSize: number;
  onPress: (avatar: Avatar | undefined) => void;
  selected?: boolean;
  /** The ring shows without the focus too. */
  extraBorder?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const AvatarButton = memo(function AvatarButton(props: Props) {
  const {avatar, iconSize, selected = false} = props;
  const styles = useStyles(stylesUpdater);
  return (
    <IconButton
      buttonSize={iconSize}
      menuIconSelectionBorderSize={ringWidth}
      selected={props.extraBorder}
      description={avatar?.id}
      focusPriority={selected ? 1 : 0}
      buttonStyle={[{borderRadius: Math.floor(iconSize / 2)}, props.style]}
      onPress={() => props.onPress(avatar)}
      iconComponent={
        <View>
          <AvatarImage avatar={avatar} size={iconSize} />
          {selected && <IconRound type={IconType.Check} size={iconSize} style={styles.cover} />}
        </View>
      }
    />
  );
});
AvatarButton.displayName = 'AvatarButton';
