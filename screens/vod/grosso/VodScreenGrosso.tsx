import {use, useEffect, useMemo, useState} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {STBMenuState, useSTBMenu} from '@/components/kit/contexts';
import {ScrollReporter} from '@/components/kit/contexts/scrollReporter';
import {FocusParent, HotKeysContextProvider, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useChangeEffect, useRouteParams} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {TestIDContext} from '@/foundation/ui/testID';
import {mw} from '@/mw/mw';
import {CategoryStatus} from '../CategoryStatus';
import {useQueryOptions} from '../useQueryOptions';
import {useVodCategory, type VodParams} from '../useVodCategory';
import {vodTestIDs} from '../vodTestIDs';
import {CategoryGrid} from './CategoryGrid';
import {CategoryPage} from './CategoryPage';
import {VodCategoryBackground} from './VodCategoryBackground';

const VoucherRedeem = loadOnDemand<{onClose: () => void}>(
  async () => (await import('@/components/payments/title/voucherRedeem/VoucherRedeem')).VoucherRedeem,
);

const hotKeys = [NativeActions.Info];
const styles = createStyles({content: {flex: 1, alignSelf: 'stretch', overflow: 'hidden'}});

/** A category of the catalogue for the remote control: its page, or a grid. */
export function VodScreenGrosso() {
  const vod = useVodCategory('VodScreenGrosso');
  const {category, isRoot, onSubCategoryPress, onBack} = vod;
  const {parentLabel} = useRouteParams<VodParams>();
  const query = useQueryOptions();
  const [isMenuVisible, setMenuVisible] = useState(true);
  const [isRedeeming, setRedeeming] = useState(false);
  const [onReady, focusContent] = useFocusParent();
  useSTBMenu(() => focusContent());
  useChangeEffect(() => setMenuVisible(true), [category]);
  const reportScroll = use(ScrollReporter);
  useEffect(() => reportScroll(0), [reportScroll]);

  const breadcrumbs = useMemo(
    () => ({
      category,
      onSubCategoryPress,
      onBackPress: onBack,
      backLabel: parentLabel,
      shouldDisplayRedeemButton: isDesktopBrowser && isRoot && mw.configuration.voucherRedemptionEnabled,
      onRedeemButtonPress: () => setRedeeming(true),
    }),
    [category, onSubCategoryPress, onBack, parentLabel, isRoot],
  );
  const shared = {
    vod,
    breadcrumbs,
    topSpace: isRoot ? dimensions.mainMenu.height : dimensions.margins.xxLarge,
  };

  return (
    <ZelvoScreen
      testID="screen_vod"
      menuState={isRoot && isMenuVisible ? STBMenuState.Transparent : STBMenuState.Hidden}
      onScreenFocused={vod.refresh}
      onBackButtonPressed={onBack}
    >
      {category && <VodCategoryBackground category={category} />}
      <TestIDContext value={vodTestIDs}>
        <HotKeysContextProvider hotKeys={hotKeys}>
          <FocusParent
            holdFocus
            rememberLastFocused
            debugName="VodScreenGrosso"
            enterStrategy="byPriority"
            onReady={onReady}
            style={styles.content}
          >
            {category?.page && !vod.filters ? (
              <CategoryPage {...shared} onRowFocus={row => setMenuVisible(isDesktopBrowser || row === 0)} />
            ) : (
              category && <CategoryGrid {...shared} {...query} />
            )}
            <CategoryStatus {...vod} />
          </FocusParent>
        </HotKeysContextProvider>
      </TestIDContext>
      {vod.renderUnlockModal()}
      {isRedeeming && <VoucherRedeem onClose={() => setRedeeming(false)} />}
    </ZelvoScreen>
  );
}

export default VodScreenGrosso;
