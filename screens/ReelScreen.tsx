/*
 * Loads the reels that the route asks for and gives them to a full-height list. The list needs
 * both the data and a measured height; until it has them, an overlay with the way back stands in
 * its place, together with a spinner, a retry page or a notice that there is nothing. The focus of
 * the screen decides whether the list is active.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type LayoutChangeEvent} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {STBMenuState} from '@/components/kit/contexts';
import {haveSameIds} from '@/components/kit/data/haveSameIds';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/palette';
import {TextType, ZelvoText} from '@/components/kit/text';
import type {ReelParams} from '@/components/navigation/routeParams';
import {FocusedSpinner} from '@/components/pages/FocusedSpinner';
import {PageFailure} from '@/components/pages/PageFailure';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useFunction, useIsScreenFocused, useNavigation, useRouteParams} from '@/foundation/hooks';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {loadReels} from './reels/loadReels';
import {ReelList} from './reels/ReelList';
import {ReelListOverlay} from './reels/ReelListOverlay';

const {xxLarge} = dimensions.margins;
const styles = createStyles({
  body: {flex: 1, alignSelf: 'stretch', overflow: 'hidden', backgroundColor: constColors.black},
  fallback: {margin: 'auto', padding: xxLarge, gap: xxLarge, alignItems: 'center'},
  noData: {textAlign: 'center', color: constColors.white},
});

const noReels: readonly ReelObject[] = [];

/**
 * The button is there for big screens, where it takes the focus. The overlay that the screen draws
 * in this state gets the same `onBack`, so the other platforms have a way out too.
 */
function NoDataFallback({onBack}: {onBack: () => void}) {
  const {t} = useTranslation();
  return (
    <View style={styles.fallback}>
      <ZelvoText textType={TextType.Headline} style={styles.noData}>
        {t('reels.noData')}
      </ZelvoText>
      {isBigScreen && <ZelvoButton hasTvPreferredFocus text={t('common.close')} onPress={onBack} />}
    </View>
  );
}

/** Short upright clips, one at a time. */
export function ReelScreen() {
  const navigation = useNavigation();
  const params = useRouteParams<ReelParams & {screenTitle: string}>();
  const {id, filter} = params;
  const {data, error, isMissing, reload} = useScreenData(() => loadReels(id, filter), [id, filter], {
    isSame: haveSameIds,
  });
  // Missing content counts as an empty list and leads to the notice, since trying again is offered
  // for other errors. Undefined is left to mean that nothing has been read yet, and it is the only
  // case in which an error is shown: reels that are already there stay.
  const reels = isMissing ? noReels : data;
  // Every screen of a stack is given the title of its menu item, which names only the first.
  const title = useIsStackScreen() ? '' : (params.screenTitle ?? '');
  // At 0 the list is held back until the first layout tells how much room there is. From then on a
  // height of, say, 800 survives a layout of 0, while one of 600 replaces it.
  const [height, setHeight] = useState(0);
  // A covered screen has no height, and must not lose its place for that.
  const onLayout = ({nativeEvent: {layout}}: LayoutChangeEvent) => setHeight(known => layout.height || known);
  const {isScreenFocused} = useIsScreenFocused();
  // A reel that was opened directly, as by a link, may have no screen beneath it; the way back
  // then leads to the home screen.
  const goBack = useFunction(() => {
    if (navigation?.canGoBack()) navigation.goBack();
    else navigation?.navigate(AppRoutes.Home);
    return true;
  });

  // The length is tested in a ternary and not before `&&`: an empty list would otherwise leave the
  // number 0 as a child of the view, and React Native accepts bare text just inside a text
  // component.
  return (
    <ZelvoScreen
      hideMobileMenu
      chromecastUIHidden
      closeFloaterOnAppear
      testID="screen_reel"
      showMobileHeader={false}
      menuState={STBMenuState.Hidden}
      onBackButtonPressed={goBack}
    >
      <View style={styles.body} onLayout={onLayout}>
        {!reels && (error ? <PageFailure onRetry={() => void reload()} /> : <FocusedSpinner />)}
        {reels?.length === 0 && <NoDataFallback onBack={goBack} />}
        {reels?.length && height > 0 ? (
          <ReelList data={reels} height={height} title={title} isActive={isScreenFocused} onBack={goBack} />
        ) : (
          <ReelListOverlay onBack={goBack} />
        )}
      </View>
    </ZelvoScreen>
  );
}

export default ReelScreen;
