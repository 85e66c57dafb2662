/*
 * Takes address and size straight from the native load event.
 */
import type {ImageLoadEvent} from 'react-native';

export const getLoadedPicture = ({nativeEvent}: ImageLoadEvent) => nativeEvent.source;
