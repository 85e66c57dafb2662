import type {ReactNode, RefObject} from 'react';
import type {ScrollView, StyleProp, ViewStyle} from 'react-native';
import {isBigScreen} from '@/foundation/platform';
import {MakeOrderGrosso} from './MakeOrderGrosso';
import {MakeOrderPiccolo} from './MakeOrderPiccolo';

export interface MakeOrderProps {
  title: string;
  price: number;
  currency: string;
  description?: string | undefined;
  /** Of a rental, in milliseconds. */
  duration?: number | undefined;
  assets: readonly string[];
  parentScrollViewRef?: RefObject<ScrollView | null> | undefined;
  style?: StyleProp<ViewStyle>;
  /** The form that pays. */
  children?: ReactNode;
}

/** The summary of an order around its payment form. */
export const MakeOrder = isBigScreen ? MakeOrderGrosso : MakeOrderPiccolo;
