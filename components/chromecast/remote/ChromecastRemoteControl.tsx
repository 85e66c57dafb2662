/*
 * Shows the panel that steers the receiver, pinned above the menu, with a bar that switches
 * between a folded and an expanded form. The panel measures itself and publishes its height
 * through the context, where other screens can read it. All props but the two about blocking go on
 * unchanged to the form shown.
 */
import {memo, useContext, useState} from 'react';
import {View} from 'react-native';
import {ChromecastContext, useMenuSafeAreaPadding} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useUnmountEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChromecastRemoteControlExpanded} from './ChromecastRemoteControlExpanded';
import {ChromecastRemoteControlFolded} from './ChromecastRemoteControlFolded';
import type {RemoteProps} from './RemoteProps';

const {margins} = dimensions;
const {container, collapseIcon} = dimensions.chromecast.remoteControl;

const stylesUpdater = new StylesUpdater(({chromecast}) =>
  createStyles({
    panel: {
      ...container,
      position: 'absolute',
      width: '100%',
      backgroundColor: chromecast.remoteController.container.background,
    },
    foldedBar: {alignItems: 'center', paddingVertical: margins.small, transform: [{rotate: '180deg'}]},
    expandedBar: {alignItems: 'center', paddingVertical: margins.medium},
    icon: chromecast.collapseIcon,
  }),
);

/**
 * Both forms share one icon; the style of the folded bar turns it by 180 degrees.
 */
function ChromecastRemoteControlBar({expanded, onPress}: {expanded: boolean; onPress: () => void}) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      onPress={onPress}
      style={expanded ? styles.expandedBar : styles.foldedBar}
      testID="chromecast_remote_bar"
    >
      <Icon type={IconType.Collapse} size={collapseIcon.width} color={styles.icon} />
    </Interactive>
  );
}

interface Props extends RemoteProps {
  /** The receiver hides what it plays: the remote control then stays folded. */
  pcBlocked: boolean;
  /**
   * Called in place of expanding when a press meets `pcBlocked`.
   */
  onShowPCPopup: () => void;
}

/** Above the tab bar while the receiver plays. */
export const ChromecastRemoteControl = memo(function ChromecastRemoteControl({
  pcBlocked,
  onShowPCPopup,
  ...remote
}: Props) {
  const styles = useStyles(stylesUpdater);
  const {setRemoteControlHeight} = useContext(ChromecastContext);
  const bottom = useMenuSafeAreaPadding();
  const [expanded, setExpanded] = useState(false);
  // The layout callback does not run on leaving, so without this the last height would stay in the
  // context.
  useUnmountEffect(() => setRemoteControlHeight(0));

  // Blocking concerns opening alone: folded and blocked shows the popup, while an expanded panel
  // can still be folded.
  const toggle = () => (!expanded && pcBlocked ? onShowPCPopup() : setExpanded(!expanded));

  // onLayout reports again whenever the height changes, so expanding and folding need no
  // calculation of their own.
  return (
    <View
      style={[styles.panel, {bottom}]}
      onLayout={({nativeEvent}) => setRemoteControlHeight(nativeEvent.layout.height)}
      testID="chromecast_remote_control"
    >
      <ChromecastRemoteControlBar expanded={expanded} onPress={toggle} />
      {expanded ? (
        <ChromecastRemoteControlExpanded {...remote} />
      ) : (
        <ChromecastRemoteControlFolded {...remote} />
      )}
    </View>
  );
});
