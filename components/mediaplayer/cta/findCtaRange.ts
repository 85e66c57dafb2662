import type {CtaRange} from '@/foundation/domain/cta';
import {isTheSameCtaRange} from '@/foundation/domain/guards';

interface History {
  shown: CtaRange | undefined;
  dismissed: CtaRange | undefined;
}

/** Of ranges that overlap or touch, the one that is shown already stays. */
export function findCtaRange(
  ranges: readonly CtaRange[],
  position: number,
  {shown, dismissed}: History,
): CtaRange | undefined {
  const found = ranges.find(range => range.displayStartTime <= position && position < range.displayEndTime);
  if (!found || isTheSameCtaRange(found, dismissed)) return undefined;
  return shown && shown.displayStartTime < found.displayStartTime ? shown : found;
}
