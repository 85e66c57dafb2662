/*
 * Measures the grid and derives from its size how far one page scrolls.
 */
import {useViewSize} from '@/foundation/hooks';
import {getPageSize} from '../gridGeometry';

export function useGridDimensions() {
  const [windowSize, onGridLayout] = useViewSize();
  return {windowSize, scrollingPageSize: getPageSize(windowSize), onGridLayout};
}
