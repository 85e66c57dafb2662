import {use, useMemo} from 'react';
import {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {ScrollReporter} from '@/components/kit/contexts/scrollReporter';
import {mediaTileMargin} from '@/components/kit/tiles';
import {
  CustomComponentType,
  UXMComponentPlacement,
  type CustomComponent,
} from '@/components/pages/data/CustomComponent';
import {
  getUnsupportedPromotionalBannerTypes,
  vodCategoryScreenMargin,
} from '@/components/pages/data/vodCategory';
import type {BreadcrumbSwimlaneProps} from '@/components/pages/rows/BreadcrumbSwimlane';
import {UXMComponentStack} from '@/components/pages/UXMComponentStack';
import {useFunction} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Vod} from '../useVodCategory';

const {margins, screen} = dimensions;
const rowInsets = {left: screen.container.paddingHorizontal - mediaTileMargin, top: 0, bottom: 45};
const promotionalBannerProps = {
  defaultMode: PromotionalBannerMode.Framed,
  style: {marginHorizontal: vodCategoryScreenMargin},
};

interface Props {
  vod: Vod;
  breadcrumbs: BreadcrumbSwimlaneProps;
  topSpace: number;
  onRowFocus: (index: number) => void;
}

/** The rows of a category's page, with its breadcrumbs under the banners. */
export function CategoryPage({vod, breadcrumbs, topSpace, onRowFocus}: Props) {
  const {category} = vod;
  const reportScroll = use(ScrollReporter);
  const customComponents = useMemo<CustomComponent[]>(
    () => [
      {
        type: CustomComponentType.breadcrumbs,
        placement: UXMComponentPlacement.afterPromoBanner,
        title: category?.label ?? '',
        props: breadcrumbs,
        data: category?.children,
      },
    ],
    [category, breadcrumbs],
  );
  // The first row keeps clear of the menu.
  const getScrollOffset = useFunction(({rowIndex}: {rowIndex: number}) =>
    rowIndex === 0 ? -topSpace : undefined,
  );

  return (
    <UXMComponentStack
      focusOnAppear
      previewPlaybackSupported
      displayPromotionalBanners
      {...{rowInsets, promotionalBannerProps, customComponents, getScrollOffset}}
      debugName="VodScreen"
      testID="loader"
      link={category?.page}
      topInset={margins.xxLarge}
      getUnsupportedPromotionalBannerTypes={getUnsupportedPromotionalBannerTypes}
      onMenuPress={vod.onMenuPress}
      onFetchedGrid={grid => void vod.showGrid(grid, {checksSeenFilter: true})}
      onFetchedGridMenu={vod.showMenuGrid}
      onFocusChange={onRowFocus}
      onScrollOffsetChange={isDesktopBrowser ? reportScroll : undefined}
      onBack={vod.onBack}
    />
  );
}
