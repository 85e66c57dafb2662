import {expect, it} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {directionManager} from '@/i18n/direction';
import {useFlatlistRTLOffsetFix, useFlatlistRTLOffsetMapper} from '../rtlOffsets';

const items = Array.from({length: 10}, (_, index) => index);
const contentLength = 1000;

interface Expected {
  /** The place of the third of ten items, each 100 long. */
  third: number;
  /** The place of the value 500 in a list shifted by 20. */
  at500: number;
  drawsAll: boolean;
}

/** The places in a right-to-left list, as the platform of the test file counts them. */
export const testOffsets = (rightToLeft: Expected): void =>
  it.each([
    {isRtl: false, third: 300, at500: 480, drawsAll: false},
    {isRtl: true, ...rightToLeft},
  ])('places in a list; right to left: $isRtl', ({isRtl, third, at500, drawsAll}) => {
    directionManager.setRtl(isRtl);
    const fix = renderHook(useFlatlistRTLOffsetFix, {items, itemLength: 100, contentLength});
    expect(fix.current.getItemLayout(items, 3)).toEqual({offset: third, length: 100, index: 3});
    expect(fix.current.initialNumToRender).toBe(drawsAll ? 10 : undefined);
    fix.unmount();

    const mapper = renderHook(useFlatlistRTLOffsetMapper<number, number>, {
      items,
      contentLength,
      offsetShift: 20,
      mapValueToOffset: (first = 0, value) => value - first,
      mapOffsetToValue: (first = 0, offset) => offset + first,
    });
    const {valueToOffset, offsetToValue} = mapper.current;
    expect([valueToOffset(500), offsetToValue(valueToOffset(500))]).toEqual([at500, 500]);
    mapper.unmount();
    directionManager.setRtl(false);
  });
