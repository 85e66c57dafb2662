import {useRef, useState} from 'react';
import {View} from 'react-native';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import type {BreadcrumbSwimlaneProps} from '@/components/pages/rows/BreadcrumbSwimlane';
import {screenGridMargin} from '@/components/pages/GridPlace';
import {ScreenMediaGrid} from '@/components/pages/ScreenMediaGrid';
import {Log} from '@/foundation/core/log';
import {FocusManager} from '@/foundation/focus/FocusManager';
import {useChangeEffect, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {useQueryOptions} from '../useQueryOptions';
import type {Vod} from '../useVodCategory';
import {MenuGrid} from './MenuGrid';
import {VodGridFocusPriority, VodGridHeader, type VodGridHeaderHandle} from './VodGridHeader';

/** What stays of a header that has scrolled away: the order and the filter. */
const headerRest = dimensions.margins.xxxxLarge + dimensions.margins.xxLarge;
const styles = createStyles({
  content: {position: 'absolute', left: 0, right: 0},
  grid: {flex: 1},
  headerInGrid: {marginHorizontal: -screenGridMargin},
});

interface Props extends ReturnType<typeof useQueryOptions> {
  vod: Vod;
  breadcrumbs: BreadcrumbSwimlaneProps;
  topSpace: number;
}

/** A category without a page: its header over a grid of media or of menus. */
export function CategoryGrid({vod, breadcrumbs, topSpace, queryOptions, controls}: Props) {
  const {category, filters, grid, menuGrid, isRoot} = vod;
  const hasChildren = Boolean(category?.children.length);
  const {isScreenBlurred} = useIsScreenFocused();
  const header = useRef<VodGridHeaderHandle>(null);
  const [headerHeight, setHeaderHeight] = useState(0);
  const [isHeaderAway, setHeaderAway] = useState(false);
  const [onGridReady, focusGrid] = useFocusParent();

  // An empty grid could not show the focus.
  const [filledBy, setFilledBy] = useState<object | undefined>(undefined);
  const hasTiles = filledBy === queryOptions;
  const onNewData = useFunction((items: readonly unknown[]) => {
    if (items.length > 0) setFilledBy(queryOptions);
  });
  const firstOptions = useRef(queryOptions);
  const wasEverFilled = filledBy !== undefined;
  useChangeEffect(() => {
    if (filters && !hasChildren && !isScreenBlurred && filledBy === firstOptions.current)
      FocusManager.getInstance().claimFirstFocus(focusGrid);
  }, [wasEverFilled]);

  const onBack = useFunction(() => {
    Log.info('VodScreenGrosso', 'onGridBack');
    return !isDesktopBrowser && (header.current?.resetFocus() ?? false);
  });
  const mayScroll = !isDesktopBrowser && (!isRoot || menuGrid !== undefined);
  const shift = mayScroll ? Math.max(0, headerHeight - headerRest) : 0;

  const headerProps = {
    ref: header,
    breadcrumbs,
    queryParameters: {
      ...controls,
      enterStrategy: 'topLeft' as const,
      shouldDisplayQueryParameters: filters !== undefined && !hasChildren,
      shouldDisplaySortOptions: controls.supportedSortOptions.length > 0,
      isSeenFilterAvailable: vod.isSeenFilterAvailable ?? false,
    },
    onFocusEnter: () => setHeaderAway(false),
    onHeightChanged: setHeaderHeight,
  };
  const headerElement = <VodGridHeader {...headerProps} />;
  // Under the mouse the header scrolls with the tiles.
  const isHeaderInGrid = isDesktopBrowser && Boolean(filters ?? menuGrid);
  const gridProps = {
    onNewData,
    onBack,
    ...(isHeaderInGrid && {
      HeaderComponent: View,
      headerProps: {children: headerElement, style: styles.headerInGrid},
    }),
  };

  return (
    <TransitionView
      duration={250}
      translateY={isHeaderAway ? -shift : 0}
      style={[styles.content, {top: topSpace, bottom: -shift}]}
    >
      {!isHeaderInGrid && headerElement}
      <FocusParent
        debugName="VodGrid"
        active={hasTiles || isHeaderInGrid}
        focusPriority={VodGridFocusPriority.Grid}
        onReady={onGridReady}
        onFocusEnter={() => setHeaderAway(true)}
        style={styles.grid}
      >
        {filters ? (
          <ScreenMediaGrid
            previewPlaybackSupported
            {...gridProps}
            {...{queryOptions, grid}}
            dataSource={filters}
            componentSettings={grid?.settings}
            contentLocation={category?.label || ContentLocation.Other}
            focusOnAppear={false}
          />
        ) : (
          menuGrid && <MenuGrid {...gridProps} component={menuGrid} onMenuPress={vod.onMenuPress} />
        )}
      </FocusParent>
    </TransitionView>
  );
}
