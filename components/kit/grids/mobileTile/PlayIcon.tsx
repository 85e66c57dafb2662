/*
 * Lays a play mark over the middle of its parent, as a button if there is something to call and as
 * a bare icon if not.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({columnTile}) =>
  createStyles({
    fill: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
    color: columnTile.poster.playIcon,
  }),
);

interface Props {
  iconSize: number;
  /** Without it the mark can only be seen. */
  onPress?: (() => void) | undefined;
}

/** The mark of something that can be played, over its poster. */
export const PlayIcon = memo(function PlayIcon({iconSize, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  // The same icon serves both cases. The view around it covers the whole poster but is `box-none`,
  // so a touch beside the mark passes through to the row beneath.
  const icon = <Icon shadow type={IconType.Trailer} size={iconSize} color={styles.color} />;
  return (
    <View style={styles.fill} pointerEvents="box-none">
      {onPress ? (
        <Interactive testID="button_icon_play_trailer" onPress={onPress}>
          {icon}
        </Interactive>
      ) : (
        icon
      )}
    </View>
  );
});
PlayIcon.displayName = 'PlayIcon';
