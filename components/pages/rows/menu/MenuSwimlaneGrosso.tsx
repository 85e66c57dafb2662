import {useCallback} from 'react';
import {View} from 'react-native';
import {hasPlace} from '@/components/kit/data';
import type {CreateAnimatedTile} from '@/components/kit/swimlanes';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Menu} from '@/mw/cms/model/Menu';
import {getRowHeight} from '../../data/rowHeights';
import {useCMSMenuDataFetcherFactory} from '../../data/useCMSMenuDataFetcherFactory';
import type {ComponentRowProps} from '../RowProps';
import {useSwimlaneRow} from '../useSwimlaneRow';
import {MenuTile, MenuTilePlaceholder} from './MenuTile';
import {
  getMenuTileWidth,
  getTileShape,
  menuSwimlaneDescriptionHeight,
  menuTileFrameThickness,
  useMenuTileStyling,
} from './useMenuTileStyling';

const TAG = 'MenuSwimlaneGrosso';
const heightWithTitles = getRowHeight(dimensions.menuTile.tileHeight + menuSwimlaneDescriptionHeight);
const getSlug = ({slug}: Menu) => slug;

interface Props extends ComponentRowProps {
  onMenuPress?: ((menu: Menu) => void) | undefined;
  onFirstTileMount?: ((menu: Menu) => void) | undefined;
}

export const MenuSwimlaneGrosso = (props: Props) => {
  const {component, onMenuPress, onFirstTileMount} = props;
  const tileShape = getTileShape(component);
  const row = useSwimlaneRow(props);
  const dataFetcherFactory = useCMSMenuDataFetcherFactory(TAG, component);
  const {focusFrameStyle} = useMenuTileStyling(tileShape, true);
  const createTile = useCallback<CreateAnimatedTile<Menu>>(
    ({data, onMount}, {refHandler}) =>
      () => (
        <MenuTile
          showDescription
          {...{tileShape, onMount}}
          ref={refHandler}
          menu={data}
          onPress={onMenuPress}
        />
      ),
    [tileShape, onMenuPress],
  );
  const placeholderComponent = useCallback(() => <MenuTilePlaceholder tileShape={tileShape} />, [tileShape]);
  const renderFocusedTileFrame = useCallback(() => <View style={focusFrameStyle} />, [focusFrameStyle]);

  return (
    <AnimatedSwimlane<Menu>
      {...row}
      {...{dataFetcherFactory, createTile, placeholderComponent, renderFocusedTileFrame, onFirstTileMount}}
      visible={props.visible}
      header={component.title}
      keyExtractor={getSlug}
      onDataFetcherStateChanged={state => {
        if (hasPlace(state)) props.onLoaded?.(false, heightWithTitles);
      }}
      itemWidth={getMenuTileWidth(tileShape) + 2 * menuTileFrameThickness}
      itemHeight={dimensions.menuTile.tileHeight}
    />
  );
};
MenuSwimlaneGrosso.displayName = TAG;
