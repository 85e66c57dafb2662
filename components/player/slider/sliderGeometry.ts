import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {withinBoundaries} from '@/foundation/utils/numbers';

/** Of a segment's view before it is scaled. */
export const sliderSegmentWidth = 100;
export const sliderSegmentHeight = dimensions.slider.height;
export const sliderLineHeight = sliderSegmentHeight;
export const sliderPointMarkWidth = sliderSegmentHeight;
export const sliderKnobDiameter = isBigScreen ? 30 : 16;

export enum SliderSegmentType {
  belowSelectableMin = 'belowSelectableMin',
  belowValue = 'belowValue',
  aboveValue = 'aboveValue',
  aboveSelectableMax = 'aboveSelectableMax',
  mark = 'mark',
}

/** A point when it ends where it starts. */
export interface SliderMark {
  start: number;
  end: number;
}

export interface Segment extends SliderMark {
  type: SliderSegmentType;
}

export interface SliderRange {
  value: number;
  min: number;
  max: number;
  selectableMin?: number | undefined;
  selectableMax?: number | undefined;
  marks?: readonly SliderMark[] | undefined;
}

/** In the order of drawing. */
export function getSliderSegments({
  value,
  min,
  max,
  selectableMin = min,
  selectableMax = max,
  marks = [],
}: SliderRange): Segment[] {
  const {belowSelectableMin, belowValue, aboveValue, aboveSelectableMax, mark} = SliderSegmentType;
  return [
    ...(selectableMin > min ? [{type: belowSelectableMin, start: min, end: selectableMin}] : []),
    {type: belowValue, start: selectableMin, end: value},
    {type: aboveValue, start: value, end: selectableMax},
    ...(selectableMax < max ? [{type: aboveSelectableMax, start: selectableMax, end: max}] : []),
    ...marks.map(({start, end}) => ({type: mark, start, end})),
  ];
}

/** Between values and places on a line of that width. */
export function createSliderScale(
  {min, max, selectableMin = min, selectableMax = max}: SliderRange,
  width: number,
) {
  const range = max - min || 1;
  const toX = (value: number) => (width * (value - min)) / range;
  const minX = Math.max(0, toX(selectableMin));
  const maxX = Math.min(width, toX(selectableMax));

  return {
    toX,
    toValue: (x: number) => min + (width > 0 ? (x * range) / width : 0),
    /** Into the stretch in which the knob may be moved. */
    clamp: (x: number) => (Number.isNaN(x) ? minX : withinBoundaries(minX, maxX, x)),
    place({type, start, end}: Segment): {left: number; width: number} {
      if (type === SliderSegmentType.mark && start === end) {
        return {left: toX(start) - sliderPointMarkWidth / 4, width: sliderPointMarkWidth};
      }
      // Whatever lies far outside of the line is cut here: positions of live television count in billions.
      const cut = (value: number) => withinBoundaries(0, width, toX(value));
      return {left: cut(start), width: Math.max(0, cut(end) - cut(start))};
    },
  };
}

/** Steps for each repeat of an arrow: one in the first second of holding it, eight from the third on. */
export const getStepMultiplier = (heldMs: number): number =>
  withinBoundaries(1, 8, 1 + (7 * (heldMs - 1000)) / 2000);
