/*
 * Adapts text and layout values to the reading direction. The text functions check the direction
 * at each call and leave the text alone unless it is right to left. The reversing functions swap
 * unconditionally, so the caller decides when they apply.
 */
import type {TextStyle} from 'react-native';
import {Direction} from '@/foundation/ui/constants';
import {directionManager} from '@/i18n/direction';

const rightToLeftMark = '\u200F';
const leftToRightEmbedding = '\u202A';

const inRtl = (mark: string, text: string) => (directionManager.isRtl ? mark + text : text);

export const addDirectionalUnicode = (text: string): string => inRtl(rightToLeftMark, text);

/** Keeps the text left to right inside a right-to-left layout. */
export const addForceLTRUnicode = (text: string): string => inRtl(leftToRightEmbedding, text);

export function reverseHorizontalDirection(direction: Direction): Direction {
  if (direction === Direction.Left) return Direction.Right;
  return direction === Direction.Right ? Direction.Left : direction;
}

/**
 * The spread has to come first, or the old sides would overwrite the swapped ones.
 */
export const reverseInsetsDirection = <Insets extends {left: unknown; right: unknown}>(insets: Insets) => ({
  ...insets,
  left: insets.right,
  right: insets.left,
});

type TextAlign = TextStyle['textAlign'];

export function reverseTextAlign(align: TextAlign): TextAlign {
  if (align === 'left') return 'right';
  return align === 'right' ? 'left' : align;
}
