/*
 * Draws the download ring with two circles of one size: a faint full one, and an opaque one whose
 * single dash is shifted back by the part still to come.
 */
import {Circle, Rect, Svg} from '@/components/kit/images/svg';
import {withinBoundaries} from '@/foundation/utils';

const color = '#007AFF';
const center = 16.5;
/**
 * With half the stroke of 3 added it reaches 16.5, just the edge of the box.
 */
const radius = 15;
/**
 * Length of the dash, about 94.2. At 25 percent the offset is 70.7, which leaves a quarter
 * painted.
 */
const circumference = 2 * Math.PI * radius;

interface Props {
  width: number;
  height: number;
  progress?: number | undefined;
}

/** A mark to stop with, in a ring that fills clockwise from the top. */
export function DownloadingIconSvg({width, height, progress = 0}: Props) {
  const circle = {cx: center, cy: center, r: radius, fill: 'none', stroke: color, strokeWidth: 3};
  return (
    <Svg width={width} height={height} viewBox="0 0 33 33">
      <Rect x={11} y={11} width={10.5} height={10.5} rx={1.5} fill={color} />
      <Circle {...circle} opacity={0.3} />
      <Circle
        {...circle}
        strokeDasharray={circumference}
        strokeDashoffset={((100 - withinBoundaries(0, 100, progress)) / 100) * circumference}
        transform={`rotate(-90 ${center} ${center})`}
      />
    </Svg>
  );
}
DownloadingIconSvg.displayName = 'DownloadingIconSvg';
