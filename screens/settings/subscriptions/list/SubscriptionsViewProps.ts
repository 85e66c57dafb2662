/*
 * Shapes what a subscriptions view is given: one tile set apart, which may be missing, the
 * remaining items, and a render callback that takes an optional container style.
 */
import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {SubscriptionItem} from '@/components/payments/subscription/tiles/prepareSubscriptions';

export interface SubscriptionsViewProps {
  mainItem: SubscriptionItem | undefined;
  otherItems: readonly SubscriptionItem[];
  /** Above the tiles. */
  buttons: readonly {text: string; onPress: () => void}[];
  renderTile: (item: SubscriptionItem, containerStyle?: StyleProp<ViewStyle>) => ReactNode;
}
