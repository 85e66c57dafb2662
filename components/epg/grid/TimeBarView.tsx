import {memo} from 'react';
import type {SharedValue} from 'react-native-reanimated';
import {createStyles} from '@/components/kit/styling';
import {getTime} from '@/foundation/dates';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {dimensions} from '@/foundation/ui/dimensions';
import {gridWidth} from '../shared/epgConstants';
import {channelsContainerWidth} from './channelColumnSizes';
import {offsetX} from './gridGeometry';
import {GridLayer} from './GridLayer';
import {TimeBarCurrentTime} from './TimeBarCurrentTime';
import {TimeBarTile} from './TimeBarTile';
import {useTimeBar} from './useTimeBar';

export const timebarHeight = dimensions.epg.timeBarHeight;
const styles = createStyles({bar: {height: timebarHeight, marginStart: channelsContainerWidth}});

interface Props {
  position: SharedValue<number>;
  timeBarWidth: number;
  origin: number;
  nowDate: Date;
  glides?: boolean | undefined;
}

/** The half hours above a grid, and the present among them. */
export const TimeBarView = memo(function TimeBarView({
  position,
  timeBarWidth,
  origin,
  nowDate,
  glides,
}: Props) {
  const timeFormat = useTimeFormat();
  const now = nowDate.getTime();
  const cells = useTimeBar(position, timeBarWidth, origin, now);
  return (
    <GridLayer
      positionX={position}
      glides={glides}
      size={{width: gridWidth(), height: timebarHeight}}
      style={styles.bar}
    >
      {cells.map(cell => (
        <TimeBarTile key={cell.start} {...cell} timeFormat={timeFormat} />
      ))}
      <TimeBarCurrentTime
        label={getTime(nowDate, timeFormat)}
        x={offsetX(now, origin)}
        {...{timeBarWidth, position}}
      />
    </GridLayer>
  );
});
