import {useMemo} from 'react';
import {createGridLayout, type GridGeometry, type GridLayout} from './gridLayout';

/** The layout stays the same while its measures do. */
export const useGridLayout = (geometry: GridGeometry): GridLayout => {
  const {gridSize, itemSize, insets} = geometry;
  return useMemo(
    () => createGridLayout(geometry),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- sizes and insets are compared by what they hold
    [
      gridSize.width,
      gridSize.height,
      itemSize.width,
      itemSize.height,
      geometry.rowSpacing,
      geometry.minimumSpacing,
      geometry.maximumSpacing,
      insets.top,
      insets.left,
      insets.bottom,
      geometry.headerHeight,
    ],
  );
};
