import type {StyleProp, ViewStyle} from 'react-native';
import type {IconType} from '@/components/kit/icons';

export type ToastConfig = {icon: IconType; message: string};

export enum ToastPosition {
  Top = 'top',
  Bottom = 'bottom',
}

export const toastBorderRadius = 6;

export type ToastContentProps = {
  toastConfig: ToastConfig;
  position?: ToastPosition | undefined;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};
