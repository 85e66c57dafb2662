/*
 * Frames the video and stretches a second layer over it for the children, which therefore lie
 * above the picture, its cover and its spinner. The outer view takes the caller's style and sets
 * the size, since both layers are positioned absolutely and give it none. Overflow is clipped.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {useKeepAwake} from '@/platform/keepAwake';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {Video} from './Video';

const styles = createStyles({clipped: {overflow: 'hidden'}});

export interface PlayerViewProps {
  type: PlayerViews;
  onReady?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
  debugName?: string | undefined;
  /** Drawn over the video. */
  children?: ReactNode;
}

export function PlayerView({type, onReady, style, debugName, children}: PlayerViewProps) {
  useKeepAwake();
  return (
    <View style={[styles.clipped, style]} testID="player_view">
      <Video viewId={type} onReady={onReady} debugName={debugName} style={StyleSheet.absoluteFill} />
      <View style={StyleSheet.absoluteFill}>{children}</View>
    </View>
  );
}
PlayerView.displayName = 'PlayerView';
