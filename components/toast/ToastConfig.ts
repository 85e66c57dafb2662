import type {StyleProp, ViewStyle} from 'react-native';
import type {IconType} from '@/components/kit/icons';
import {useTestID} from '@/foundation/hooks';

export type ToastConfig = {icon: IconType; message: string};

export enum ToastPosition {
  Top = 'top',
  Bottom = 'bottom',
}

export const toastBorderRadius = 6;

/** A screen may give its toast an id of its own. */
export const useToastID = () => useTestID({}, 'Toast') ?? 'toast';

export type ToastContentProps = {
  toastConfig: ToastConfig;
  position?: ToastPosition | undefined;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};
