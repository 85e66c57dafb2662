import {IconType} from '@/components/kit/icons';
import {excludeTileIcons} from '@/components/kit/tiles';
import type {DeleteMode} from '@/components/selection/useDeleteSelectionMenu';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {ListScreenProps} from './ListScreenProps';

export const defaultIncludeIcons = excludeTileIcons([IconType.Check]);

export interface CatalogueLayoutProps extends Omit<ListScreenProps, 'deleteMode'> {
  /** The pages that are revealed so far. */
  data: readonly MediaObject[];
  /** With another one the list is shown from its top. */
  listKey: string;
  loading: boolean;
  /** After a failure. */
  onRetry?: (() => void) | undefined;
  requestNextPage: () => void;
  contentLocation: ContentLocation;
  deleteMode: DeleteMode<MediaObject> | undefined;
  /** What cannot be removed is dimmed in delete mode, and deaf to presses. */
  isRemovable?: (media: MediaObject) => boolean;
}

export interface CatalogueTileProps {
  media: MediaObject;
  contentLocation: ContentLocation;
  selectable: boolean;
  selected: boolean;
  onSelect: ((media: MediaObject, checked: boolean) => void) | undefined;
  posterMaskVisible: boolean;
}

export function getCatalogueTileProps(
  {contentLocation, deleteMode, isRemovable}: CatalogueLayoutProps,
  media: MediaObject,
): CatalogueTileProps {
  const isDeleting = deleteMode?.selectionMenuActive ?? false;
  const selectable = isDeleting && (isRemovable?.(media) ?? true);
  return {
    media,
    contentLocation,
    selectable,
    selected: selectable && Boolean(deleteMode?.selection.isSelected(media)),
    onSelect: deleteMode?.onSelectItem,
    posterMaskVisible: isDeleting && !selectable,
  };
}
