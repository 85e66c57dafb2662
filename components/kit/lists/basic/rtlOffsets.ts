import {useFunction, useRtl} from '@/foundation/hooks';
import {isAndroid, isIOS, isMobileBrowser} from '@/foundation/platform';

/** The platforms count the scroll offset of a right-to-left list each in its own way. */
export function fixFlatlistRTLOffset(offset: number, contentLength: number): number {
  if (isIOS) return offset;
  return isAndroid ? contentLength - offset : 0 - offset;
}

interface FixOptions {
  items: readonly unknown[];
  itemLength: number;
  /** Of all items and insets. */
  contentLength: number;
}

/** Where the items of a horizontal list lie. */
export function useFlatlistRTLOffsetFix({items, itemLength, contentLength}: FixOptions) {
  const isRtl = useRtl();
  const calculateItemOffset = useFunction((index: number) => itemLength * index);
  const calculateItemRTLOffset = useFunction((index: number) => {
    const offset = itemLength * index;
    return isRtl ? fixFlatlistRTLOffset(offset, contentLength) : offset;
  });
  const getItemLayout = useFunction((_items: unknown, index: number) => ({
    offset: calculateItemRTLOffset(index),
    length: itemLength,
    index,
  }));
  // The list takes such offsets for places out of sight and would leave the items out.
  const drawsAll = isRtl && (isAndroid || isMobileBrowser);
  return {
    calculateItemOffset,
    calculateItemRTLOffset,
    getItemLayout,
    initialNumToRender: drawsAll ? items.length : undefined,
  };
}

interface MapperOptions<Item, Value> {
  items: readonly Item[];
  contentLength: number;
  offsetShift: number;
  /** Both count from the first item, as if the list ran from left to right. */
  mapValueToOffset: (first: Item | undefined, value: Value) => number;
  mapOffsetToValue: (first: Item | undefined, offset: number) => Value;
}

/** For a list whose places stand for values, as those of a time bar do. */
export function useFlatlistRTLOffsetMapper<Item, Value>(options: MapperOptions<Item, Value>) {
  const {items, contentLength, offsetShift, mapValueToOffset, mapOffsetToValue} = options;
  const isMirrored = useRtl() && !isIOS;
  const mirror = (offset: number) =>
    fixFlatlistRTLOffset(offset, contentLength) + (isAndroid ? -offsetShift : offsetShift);

  const valueToOffset = useFunction((value: Value) => {
    const offset = mapValueToOffset(items[0], value);
    return Math.floor(isMirrored ? mirror(offset) : offset - offsetShift);
  });
  const offsetToValue = useFunction((offset: number) =>
    mapOffsetToValue(items[0], isMirrored ? mirror(offset) : offset + offsetShift),
  );
  return {valueToOffset, offsetToValue};
}
