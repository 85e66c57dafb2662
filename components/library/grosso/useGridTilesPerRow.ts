/*
 * Counts the whole tiles that fit the measured width, again at each layout: 1900 with tiles of 300
 * gives 6.
 */
import {useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';

/** None before the grid is laid out. */
export function useGridTilesPerRow(tileWidth: number) {
  const [tilesPerRow, setTilesPerRow] = useState(0);
  const onGridLayout = ({nativeEvent}: LayoutChangeEvent) =>
    setTilesPerRow(Math.floor(nativeEvent.layout.width / tileWidth));
  return {tilesPerRow, onGridLayout};
}
