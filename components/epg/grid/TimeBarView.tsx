import {memo} from 'react';
import type {SharedValue} from 'react-native-reanimated';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {createStyles} from '@/components/kit/styling';
import {getTime} from '@/foundation/dates';
import {useTimeFormat} from '@/foundation/hooks/configuredFormats';
import {dimensions} from '@/foundation/ui/dimensions';
import {withinBoundaries} from '@/foundation/utils';
import {gridWidth, initialXOffset} from '../shared/epgConstants';
import {usePositionBlock} from '../shared/usePositionBlock';
import {channelsContainerWidth} from './channelColumnSizes';
import {halfHour, offsetX, timeForOffset} from './gridGeometry';
import {TimeBarCurrentTime} from './TimeBarCurrentTime';
import {timebarItemWidth, TimeBarTile} from './TimeBarTile';

export const timebarHeight = dimensions.epg.timeBarHeight;
const styles = createStyles({bar: {height: timebarHeight, marginStart: channelsContainerWidth}});

interface Props {
  position: SharedValue<number>;
  timeBarWidth: number;
  origin: number;
  nowDate: Date;
  webTransition?: string | undefined;
}

/** The half hours above a grid: those in sight, and a bar's width of them on either side. */
export const TimeBarView = memo(function TimeBarView({
  position,
  timeBarWidth,
  origin,
  nowDate,
  webTransition,
}: Props) {
  const timeFormat = useTimeFormat();
  const pageLength = Math.max(1, Math.ceil(timeBarWidth / timebarItemWidth));
  const page = usePositionBlock(position, pageLength * timebarItemWidth, initialXOffset());
  const now = nowDate.getTime();
  return (
    <ReanimatedScrollContainer
      positionX={position}
      webTransition={webTransition}
      size={{width: gridWidth(), height: timebarHeight}}
      style={styles.bar}
    >
      {Array.from({length: 4 * pageLength}, (_, index) => {
        const left = ((page - 1) * pageLength + index) * timebarItemWidth;
        const start = timeForOffset(left, origin);
        return (
          <TimeBarTile
            key={start}
            {...{start, left, timeFormat}}
            progress={withinBoundaries(0, 1, (now - start) / halfHour)}
          />
        );
      })}
      <TimeBarCurrentTime
        label={getTime(nowDate, timeFormat)}
        x={offsetX(now, origin)}
        {...{timeBarWidth, position}}
      />
    </ReanimatedScrollContainer>
  );
});
