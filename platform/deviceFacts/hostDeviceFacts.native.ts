/*
 * Lets the `react-native-device-info` library answer for the device directly.
 */
import DeviceInfo from 'react-native-device-info';
import type {DeviceFacts} from './DeviceFacts';

export const hostDeviceFacts: DeviceFacts = DeviceInfo;
