/*
 * Shows the menus of one component as a horizontal row of tiles with descriptions. The tile shape
 * is read from the component and sets both the look of a tile and the width of its slot. The
 * remaining props, such as the row number and the state callback, pass unchanged to
 * `SwimlanePiccolo`, which loads the items and asks for tiles and placeholders.
 */
import {createStyles} from '@/components/kit/styling';
import {SwimlanePiccolo} from '@/components/kit/swimlanes/SwimlanePiccolo';
import type {SwimlaneProps} from '@/components/kit/swimlanes/SwimlaneProps';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {useCMSMenuDataFetcherFactory} from '../data/useCMSMenuDataFetcherFactory';
import {MenuTile, MenuTilePlaceholder} from '../rows/menu/MenuTile';
import {getMenuTileWidth, getTileShape, menuSwimlaneDescriptionHeight} from '../rows/menu/useMenuTileStyling';
import {calculateMenuSwimlaneHeight} from './swimlaneHeights';

const TAG = 'MenuSwimlanePiccolo';
/**
 * Stands above and at the start of a tile. The sizes below have to make room for it: the slot
 * width counts it twice, the slot height and the row height once.
 */
const margin = dimensions.tile.marginHorizontal;
const styles = createStyles({tile: {marginTop: margin, marginStart: margin}});

interface Props extends Pick<
  SwimlaneProps<Menu>,
  'row' | 'header' | 'headerIcon' | 'insets' | 'onDataFetcherStateChanged' | 'onFirstTileMount'
> {
  component: Component;
  onMenuPress?: ((menu: Menu) => void) | undefined;
}

export const MenuSwimlanePiccolo = ({component, onMenuPress, ...swimlane}: Props) => {
  // Shared by tiles and placeholders, so that both take the same shape and margins when the data
  // replaces the placeholders.
  const tile = {tileShape: getTileShape(component), containerStyle: styles.tile};
  return (
    <SwimlanePiccolo<Menu>
      {...swimlane}
      dataFetcherFactory={useCMSMenuDataFetcherFactory(TAG, component)}
      itemWidth={getMenuTileWidth(tile.tileShape) + 2 * margin}
      // The list clips what lies outside of its slots.
      itemHeight={margin + dimensions.menuTile.tileHeight + menuSwimlaneDescriptionHeight}
      swimlaneHeight={calculateMenuSwimlaneHeight(swimlane.insets) + margin}
      createTile={({data, onMount}) => (
        <MenuTile {...tile} showDescription menu={data} onPress={onMenuPress} onMount={onMount} />
      )}
      loadingPlaceholderComponent={() => <MenuTilePlaceholder {...tile} />}
    />
  );
};
MenuSwimlanePiccolo.displayName = TAG;
