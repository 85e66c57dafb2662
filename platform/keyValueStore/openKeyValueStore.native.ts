/*
 * Maps a named store of the async-storage library onto `KeyValueStore`.
 */
import {createAsyncStorage} from '@react-native-async-storage/async-storage';
import type {KeyValueStore} from './KeyValueStore';

export const openKeyValueStore = (name: string): KeyValueStore => {
  const {getItem, setItem, removeItem, getAllKeys, removeMany} = createAsyncStorage(name);
  // `keys` is readonly, so `removeMany` gets a copy.
  return {getItem, setItem, removeItem, getAllKeys, multiRemove: keys => removeMany([...keys])};
};
