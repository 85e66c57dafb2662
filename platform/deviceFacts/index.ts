import {hostModule} from '@/platform/hostModule';
import {browserDeviceFacts} from './browserDeviceFacts';
import type {DeviceFacts} from './DeviceFacts';

export type {DeviceFacts};
export {randomUuid} from './randomUuid';

export const deviceFacts: DeviceFacts = hostModule<DeviceFacts>('DeviceFacts') ?? browserDeviceFacts();
