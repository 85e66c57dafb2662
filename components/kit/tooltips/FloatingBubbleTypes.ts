import {TextType} from '@/components/kit/text';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';

export enum FloatingBubbleType {
  Primary = 'primary',
  Secondary = 'secondary',
  PlayerButtonTooltip = 'playerButtonTooltip',
}

export enum FloatingBubblePlacement {
  /** Above what it speaks of, with the tip below. */
  Top = 0,
  Bottom = 1,
}

export const floatingBubbleLineWidth = 1;

const {small} = dimensions.margins;
const pointerSide = 24;
const diagonal = pointerSide * Math.SQRT2;
const height = Math.round(diagonal - (diagonal - pointerSide) / 2 - RADIUS / 2 + small);

interface BubbleLook {
  boxHeight: number;
  /** Side of the square that stands on its corner; 0 for none. */
  pointerSize: number;
  height: number;
  textType: TextType;
}

export const FloatingBubbleTypes: Record<FloatingBubbleType, BubbleLook> = {
  [FloatingBubbleType.Primary]: {boxHeight: 30, pointerSize: pointerSide, height, textType: TextType.Callout},
  [FloatingBubbleType.Secondary]: {boxHeight: 20, pointerSize: 0, height: 0, textType: TextType.EpgTimebar},
  [FloatingBubbleType.PlayerButtonTooltip]: {
    boxHeight: 50,
    pointerSize: 50,
    height,
    textType: TextType.Tooltip,
  },
};

/** From the middle of the pointer, which hangs by the small margin, to its tip. */
const getReach = (pointerSize: number) => (pointerSize * Math.SQRT2) / 2 - (Math.SQRT2 - 1) * RADIUS;

/** How far the tip stands out of the box. */
export function getTipHeight(type: FloatingBubbleType, placement: FloatingBubblePlacement): number {
  const {boxHeight, pointerSize} = FloatingBubbleTypes[type];
  if (!pointerSize) return 0;
  const middle = pointerSize / 2;
  const tip =
    placement === FloatingBubblePlacement.Top
      ? small + middle + getReach(pointerSize) - boxHeight
      : small - middle + getReach(pointerSize);
  return Math.max(0, Math.round(tip));
}
