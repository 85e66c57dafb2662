/*
 * Calculates how high a row will be without rendering it, for sizing rows, batches and the search
 * for visible rows. Menu and generic rows add a frame of insets and header to their tiles, whereas
 * reel rows have one fixed height.
 */
import type {Insets} from '@/components/kit/swimlanes';
import {swimlaneHeaderHeight} from '@/components/kit/swimlanes/swimlaneHeaderHeight';
import {getSwimlaneItemSize} from '@/components/kit/swimlanes/swimlaneSizes';
import {dimensions} from '@/foundation/ui/dimensions';
import {ComponentType, type Component} from '@/mw/cms/model/Component';
import {isComponentDataSourceMenuBased, isVerticalSwimlane} from '../data/componentKinds';
import {menuSwimlaneDescriptionHeight} from '../rows/menu/useMenuTileStyling';

/**
 * Missing insets count as 0, so without any the frame is just the header. A top of 4 and a bottom
 * of 6 add 10 to it.
 */
const getFrameHeight = ({top = 0, bottom = 0}: Insets = {}) => top + bottom + swimlaneHeaderHeight;

export const reelSwimlaneHeight = dimensions.reelTile.vertical.height;

export const calculateMenuSwimlaneHeight = (insets?: Insets): number =>
  getFrameHeight(insets) + dimensions.menuTile.tileHeight + menuSwimlaneDescriptionHeight;

export const calculateGenericSwimlaneHeight = (insets?: Insets, component?: Component): number =>
  getFrameHeight(insets) + getSwimlaneItemSize(isVerticalSwimlane(component)).itemHeight;

export function calculateSwimlaneHeight(insets?: Insets, component?: Component): number {
  // Insets play no part for reels. Without a component the generic height is returned, which the
  // stack uses for its batch size.
  if (component?.type === ComponentType.SwimlaneReels && !isComponentDataSourceMenuBased(component))
    return reelSwimlaneHeight;
  return isComponentDataSourceMenuBased(component)
    ? calculateMenuSwimlaneHeight(insets)
    : calculateGenericSwimlaneHeight(insets, component);
}
