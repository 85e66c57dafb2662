/*
 * Animates the cast symbol by stepping through three drawings, in each of which another wave is
 * opaque, and beginning again after the last.
 */
import {memo, useState} from 'react';
import type {ImageStyle} from 'react-native';
import ZelvoImage from '@/components/kit/images/ZelvoImage';
import {useInterval} from '@/foundation/hooks';
import {drawCastSymbol} from './drawings';

const frameDuration = 750;
/**
 * Drawn once when the module loads, so ticks only swap finished strings.
 */
const frames = [0, 1, 2].map(drawCastSymbol);

export const ChromecastConnectingIcon = memo(function ChromecastConnectingIcon({style}: {style: ImageStyle}) {
  const [frame, setFrame] = useState(0);
  useInterval(() => setFrame(current => (current + 1) % frames.length), frameDuration);
  return <ZelvoImage svg={frames[frame]} style={style} />;
});
ChromecastConnectingIcon.displayName = 'ChromecastConnectingIcon';
