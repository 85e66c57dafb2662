/*
 * Lays the menus of one component out as a touch grid whose column count follows the orientation.
 * The items come from the fetcher hook, and the tile width is worked out from the content width,
 * the side margins and the gaps. That one width goes to the grid, to the tile and to the tile's
 * container as its height, so that slots and tiles agree and the container is square. A press
 * hands the tile's menu to the caller.
 */
import type {ReactNode} from 'react';
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';
import {useFetchedItems} from '@/components/kit/data';
import {Grid} from '@/components/kit/grids/touch/Grid';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {useContentWidth, useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {useCMSMenuDataFetcherFactory} from '../data/useCMSMenuDataFetcherFactory';
import {MenuTile} from '../rows/menu/MenuTile';
import {getTileShape} from '../rows/menu/useMenuTileStyling';

const TAG = 'GridMenuPiccolo';
const {margins, menuTile} = dimensions;
/**
 * Used twice: as the space between columns in the width calculation and as the margin under a row.
 * Changing it moves both.
 */
const gap = menuTile.gridTileMargin;

const styles = createStyles({
  grid: {marginTop: margins.xsmall},
  row: {justifyContent: 'space-between', paddingHorizontal: margins.large, marginBottom: gap},
  spinner: {...StyleSheet.absoluteFill, top: -margins.xsmall},
});

interface Props {
  component: Component;
  onMenuPress?: ((menu: Menu) => void) | undefined;
  headerElement?: ReactNode;
  topInset?: number | undefined;
  /** Of the content. */
  style?: StyleProp<ViewStyle>;
}

/** A page that is one grid of menu tiles. */
export const GridMenuPiccolo = ({component, onMenuPress, headerElement, topInset, style}: Props) => {
  const {orientation} = useScreenInfo();
  const contentWidth = useContentWidth();
  const {items, isStarting} = useFetchedItems({
    dataFetcherFactory: useCMSMenuDataFetcherFactory(TAG, component),
    tag: TAG,
    row: 0,
    onRefresh: doNothing,
  });
  const columns = orientation.isPortrait
    ? menuTile.numberOfTileInPortraitGrid
    : menuTile.numberOfTileInHorizontalGrid;
  // Takes both side margins and the gaps between columns off before dividing. With a content width
  // of 401, margins of 16, a gap of 8 and 2 columns that is (401 - 32 - 8) / 2 = 180.5, so 180.
  // Rounding down keeps a row from growing wider than its space, and `space-between` puts the
  // spare pixel into the gap.
  const width = Math.floor((contentWidth - 2 * margins.large - (columns - 1) * gap) / columns);
  return (
    <Grid
      {...{headerElement, topInset}}
      data={items}
      keyExtractor={({data}) => data.slug}
      itemWidth={width}
      columnCount={columns}
      minimumSpacing={0}
      maximumSpacing={0}
      style={styles.grid}
      contentContainerStyle={style}
      columnWrapperStyle={styles.row}
      animatingFetchingActivityIndicator={isStarting}
      fetchingActivityIndicatorStyle={styles.spinner}
      extraData={width}
      createElement={({data: {data}}) => (
        <MenuTile
          menu={data}
          tileShape={getTileShape(component)}
          width={width}
          containerStyle={{height: width}}
          onPress={onMenuPress}
        />
      )}
    />
  );
};
GridMenuPiccolo.displayName = TAG;
