import {View} from 'react-native';
import {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {useHotspot} from '@/components/banners/useHotspot';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {mediaTileMargin} from '@/components/kit/tiles';
import {getUnsupportedPromotionalBannerTypes} from '@/components/pages/data/vodCategory';
import {ScreenMediaGrid} from '@/components/pages/ScreenMediaGrid';
import {UXMComponentStack} from '@/components/pages/UXMComponentStack';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useChangeEffect, useRouteParams} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {TestIDContext} from '@/foundation/ui/testID';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {CategoryStatus} from '../CategoryStatus';
import {SortAndFilterRow, sortAndFilterRowHeight} from '../SortAndFilterRow';
import {useQueryOptions} from '../useQueryOptions';
import {useVodCategory, type VodParams} from '../useVodCategory';
import {vodTestIDs} from '../vodTestIDs';
import {navigatorHeight, VodCategoryNavigator} from './VodCategoryNavigator';

const TAG = 'VodScreenPiccolo';
const rowInsets = {left: mediaTileMargin};
const stylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({screen: {backgroundColor: vodScreen.background}}),
);

/** A category of the catalogue for the finger: its page, or a grid. */
export function VodScreenPiccolo() {
  const styles = useStyles(stylesUpdater);
  const vod = useVodCategory(TAG);
  const {category, filters, isSeenFilterAvailable = false} = vod;
  const {queryOptions, controls} = useQueryOptions();
  const hotspot = useHotspot({mode: PromotionalBannerMode.Full});
  const hasCategory = category !== undefined;
  useChangeEffect(() => {
    if (!hasCategory) void hotspot.updatePromotionalBanners([]);
  }, [hasCategory]);

  const hasChildren = Boolean(category?.children.length);
  const hasGrid = filters !== undefined && !category?.page;
  const hasControls =
    hasGrid && !hasChildren && (controls.supportedSortOptions.length > 0 || isSeenFilterAvailable);
  const marginTop = useRouteParams<VodParams>().navigationBarVisible ? dimensions.screen.header.height : 0;
  const header = {
    height:
      hotspot.promotionalBannerHeight +
      marginTop +
      (hasChildren ? navigatorHeight : 0) +
      (hasControls ? sortAndFilterRowHeight : 0),
    element: (
      <View>
        {hotspot.promotionalBannerElement}
        <View style={{marginTop}}>
          {category && (
            <VodCategoryNavigator
              category={category}
              shouldDisplayHeader={false}
              onSubCategoryPress={vod.onSubCategoryPress}
              onBackPress={vod.onBack}
            />
          )}
        </View>
        {hasControls && <SortAndFilterRow {...controls} isSeenFilterAvailable={isSeenFilterAvailable} />}
      </View>
    ),
  };

  return (
    <ZelvoScreen
      testID="screen_vod"
      style={styles.screen}
      mobileHeaderProps={{title: category?.label, showBackButton: !vod.isRoot, onBackPress: vod.onBack}}
      onScreenFocused={vod.refresh}
      onBackButtonPressed={vod.onBack}
    >
      <TestIDContext value={vodTestIDs}>
        {category?.page ? (
          <UXMComponentStack
            {...{header, rowInsets}}
            debugName={TAG}
            link={category.page}
            getUnsupportedPromotionalBannerTypes={getUnsupportedPromotionalBannerTypes}
            onLoadExternalPromotionalBanners={hotspot.updatePromotionalBanners}
            onMenuPress={vod.onMenuPress}
            onFetchedGrid={grid => void vod.showGrid(grid, {checksSeenFilter: false})}
          />
        ) : hasGrid ? (
          <ScreenMediaGrid
            dataSource={filters}
            queryOptions={queryOptions}
            headerElement={header.element}
            topInset={header.height}
            componentSettings={vod.grid?.settings}
            contentLocation={category?.label || ContentLocation.Other}
          />
        ) : (
          header.element
        )}
      </TestIDContext>
      <CategoryStatus {...vod} />
      {vod.renderUnlockModal()}
    </ZelvoScreen>
  );
}

export default VodScreenPiccolo;
