import {useCallback} from 'react';
import {View} from 'react-native';
import {ReanimatedGrid} from '@/components/kit/grids/animated/ReanimatedGrid';
import type {GridItemProps, ReanimatedGridProps} from '@/components/kit/grids/animated/ReanimatedGridProps';
import {createStyles} from '@/components/kit/styling';
import {mediaTileMargin} from '@/components/kit/tiles';
import {useCMSMenuDataFetcherFactory} from '@/components/pages/data/useCMSMenuDataFetcherFactory';
import {GridPlace} from '@/components/pages/GridPlace';
import {MenuTile} from '@/components/pages/rows/menu/MenuTile';
import {getTileShape, useMenuTileStyling} from '@/components/pages/rows/menu/useMenuTileStyling';
import {screenGridInsets} from '@/components/pages/ScreenMediaGrid';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';

// The grid leaves room for the frames of its last column.
const styles = createStyles({grid: {flex: 1, marginEnd: -2 * mediaTileMargin}});

interface Props<HeaderProps extends object> extends Pick<
  ReanimatedGridProps<Menu, HeaderProps>,
  'HeaderComponent' | 'headerProps' | 'onFocus' | 'onNewData' | 'onBack'
> {
  component: Component;
  onMenuPress: (menu: Menu) => void;
}

/** Tiles that open further categories. */
export function MenuGrid<HeaderProps extends object>({component, onMenuPress, ...grid}: Props<HeaderProps>) {
  const tileShape = getTileShape(component);
  const {contentStyle, focusFrameStyle} = useMenuTileStyling(tileShape, true);
  const dataFetcherFactory = useCMSMenuDataFetcherFactory('MenuGrid', component);
  const renderItem = useCallback(
    ({data, ref}: GridItemProps<Menu>) => (
      <MenuTile showDescription {...{ref, tileShape}} menu={data} onPress={onMenuPress} />
    ),
    [tileShape, onMenuPress],
  );
  return (
    <GridPlace
      hasHeader={grid.HeaderComponent !== undefined}
      renderGrid={onDataFetcherStateChanged => (
        <ReanimatedGrid
          {...grid}
          {...{dataFetcherFactory, onDataFetcherStateChanged, renderItem}}
          itemSize={contentStyle}
          insets={screenGridInsets}
          rowSpacing={dimensions.margins.xLarge}
          renderFocusedFrame={() => <View style={focusFrameStyle} />}
          style={styles.grid}
        />
      )}
    />
  );
}
