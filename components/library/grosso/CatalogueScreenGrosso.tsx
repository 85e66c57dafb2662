/*
 * Lays out a catalogue on a big screen, as a grid of media tiles inside the common list screen.
 * Data, paging and selection all come in through the props. The list key is also the key of the
 * grid, so a new one drops the old grid along with its tiles and scroll position.
 */
import {memo, useState} from 'react';
import {MediaTile, useMediaTileConfig} from '@/components/kit/tiles';
import {doNothing} from '@/foundation/core/functions';
import {
  defaultIncludeIcons,
  getCatalogueTileProps,
  type CatalogueLayoutProps,
  type CatalogueTileProps,
} from '../CatalogueLayoutProps';
import {ListScreenGrosso} from './ListScreenGrosso';
import {MediaGridFocusHolder} from './MediaGridFocusHolder';

/**
 * A masked poster gets a handler that does nothing, because undefined would leave the press to
 * MediaTile.
 */
const CatalogueTileGrosso = memo(function CatalogueTileGrosso(props: CatalogueTileProps) {
  const {media, contentLocation, selectable, selected, onSelect, posterMaskVisible} = props;
  return (
    <MediaTile
      {...{media, contentLocation, posterMaskVisible}}
      focusFrameAlwaysVisible
      config={useMediaTileConfig(media, true)}
      includeIcons={defaultIncludeIcons}
      checkboxVisible={selectable}
      checkboxChecked={selected}
      onCheckboxToggle={checked => onSelect?.(media, checked)}
      onPress={posterMaskVisible ? doNothing : undefined}
    />
  );
});

export function CatalogueScreenGrosso(props: CatalogueLayoutProps) {
  // Another order starts another grid, which leaves the focus on the control.
  const [firstKey] = useState(props.listKey);
  // With tabs the side menu gets the first focus, so the grid must not claim it.
  return (
    <ListScreenGrosso {...props}>
      <MediaGridFocusHolder
        key={props.listKey}
        items={props.data}
        isLoading={props.loading}
        onRetry={props.onRetry}
        focusOnAppear={!props.tabs && props.listKey === firstKey}
        onEndReached={props.requestNextPage}
        renderTile={media => <CatalogueTileGrosso {...getCatalogueTileProps(props, media)} />}
      />
      {props.children}
    </ListScreenGrosso>
  );
}
