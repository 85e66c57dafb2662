import {requireNativeComponent, UIManager, type HostComponent} from 'react-native';

/** The native view of that name, when the host carries it. */
export const hostView = <Props extends object>(name: string): HostComponent<Props> | undefined =>
  UIManager.hasViewManagerConfig(name) ? requireNativeComponent<Props>(name) : undefined;
