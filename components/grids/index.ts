export {ReanimatedGrid} from './animated/ReanimatedGrid';
export type {GridItemProps, GridPlaceholderProps, ReanimatedGridProps} from './animated/ReanimatedGridProps';
export {MediaGrid, type MediaGridProps} from './media/MediaGrid';
export {MediaGridGrosso} from './media/MediaGridGrosso';
export {MediaGridPiccolo} from './media/MediaGridPiccolo';
export {Pager, PagerDataChangeType, PagerEvent, type PagerDataChange} from './Pager';
export {Grid, GridComponent, type GridElementProps, type GridProps} from './touch/Grid';
export {GridMediaTile} from './touch/GridMediaTile';
export {MoreActionsContext} from './touch/MoreActionsContext';
