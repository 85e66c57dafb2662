import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {getTime} from '@/foundation/dates';
import {dimensions} from '@/foundation/ui/dimensions';
import {pointsPerHour} from '../shared/epgConstants';

export const timebarItemWidth = pointsPerHour / 2;
const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({epgScreen: {timeBar}}) =>
  createStyles({
    cell: {
      position: 'absolute',
      top: margins.small,
      bottom: margins.small,
      width: timebarItemWidth,
      justifyContent: 'center',
      borderStartWidth: StyleSheet.hairlineWidth,
      borderEndWidth: StyleSheet.hairlineWidth,
      borderColor: timeBar.border,
    },
    past: {backgroundColor: timeBar.background.past},
    future: {backgroundColor: timeBar.background.future},
    fill: {...StyleSheet.absoluteFill, flexDirection: 'row'},
    label: {marginStart: margins.medium, color: timeBar.text},
    covered: {opacity: 0},
  }),
);

interface Props {
  start: number;
  left: number;
  /** How much of the half hour has gone, from 0 to 1. */
  progress: number;
  /** By the label of the present time. */
  isCovered: boolean;
  timeFormat: string;
}

export const TimeBarTile = memo(function TimeBarTile({start, left, progress, isCovered, timeFormat}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View
      style={[styles.cell, {start: left}, progress === 0 && styles.future, progress === 1 && styles.past]}
    >
      {progress > 0 && progress < 1 && (
        <View style={styles.fill}>
          <View style={[styles.past, {flex: progress}]} />
          <View style={[styles.future, {flex: 1 - progress}]} />
        </View>
      )}
      <ZelvoText
        textType={TextType.EpgTimebar}
        selectable={false}
        style={[styles.label, isCovered && styles.covered]}
      >
        {getTime(new Date(start), timeFormat)}
      </ZelvoText>
    </View>
  );
});
