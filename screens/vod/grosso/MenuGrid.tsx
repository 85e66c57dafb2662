import {useCallback, useMemo} from 'react';
import {View} from 'react-native';
import {ReanimatedGrid} from '@/components/kit/grids/animated/ReanimatedGrid';
import type {GridItemProps, ReanimatedGridProps} from '@/components/kit/grids/animated/ReanimatedGridProps';
import {createStyles} from '@/components/kit/styling';
import {useCMSMenuDataFetcherFactory} from '@/components/pages/data/useCMSMenuItems';
import {MenuTile} from '@/components/pages/rows/menu/MenuTile';
import {getTileShape, useMenuTileStyling} from '@/components/pages/rows/menu/useMenuTileStyling';
import {mediaTileMargin} from '@/components/kit/tiles';
import {screenGridInsets, screenGridMargin} from '@/components/pages/ScreenMediaGrid';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';

const styles = createStyles({
  clipped: {flex: 1, overflow: 'hidden', paddingHorizontal: screenGridMargin},
  // The grid leaves room for the frames of its last column.
  grid: {flex: 1, marginEnd: -2 * mediaTileMargin},
});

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
  const createFetcher = useCMSMenuDataFetcherFactory({tag: 'MenuGrid', component});
  const dataFetcher = useMemo(() => createFetcher(), [createFetcher]);
  const renderItem = useCallback(
    ({data, ref}: GridItemProps<Menu>) => (
      <MenuTile showDescription {...{ref, tileShape}} menu={data} onPress={onMenuPress} />
    ),
    [tileShape, onMenuPress],
  );
  return (
    <View style={styles.clipped}>
      <ReanimatedGrid
        {...grid}
        {...{dataFetcher, renderItem}}
        itemSize={contentStyle}
        insets={screenGridInsets}
        rowSpacing={dimensions.margins.xLarge}
        renderFocusedFrame={() => <View style={focusFrameStyle} />}
        style={styles.grid}
      />
    </View>
  );
}
