/*
 * Builds the facts once, with the default user agent and store.
 */
import {browserDeviceFacts} from './browserDeviceFacts';

export const hostDeviceFacts = browserDeviceFacts();
