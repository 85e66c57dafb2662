import type {Ref} from 'react';
import {FlatList, type FlatListProps} from 'react-native';
import {ZelvoInteractiveController} from '@/components/kit/focus';
import {isNativeMobileApp} from '@/foundation/platform';

type Props<Item> = FlatListProps<Item> & {ref?: Ref<FlatList<Item>>};

/** The toolkit's list of many items, made to fit the focus engine: what is in it moves. */
export const ZelvoFlatList = <Item,>(props: Props<Item>) => (
  <ZelvoInteractiveController omitGeometryCaching>
    <FlatList removeClippedSubviews={isNativeMobileApp} alwaysBounceVertical={false} {...props} />
  </ZelvoInteractiveController>
);
ZelvoFlatList.displayName = 'ZelvoFlatList';
