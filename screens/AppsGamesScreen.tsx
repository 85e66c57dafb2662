import {useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {STBMenuState, useSTBMenu} from '@/components/kit/contexts';
import {createDataFetcherFactoryFromArray, createEmptyDataFetcherFactory} from '@/components/kit/data';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import type {CreateAnimatedTile} from '@/components/kit/swimlanes';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {AnimatedSwimlaneStackBase} from '@/components/swimlanes/stack/AnimatedSwimlaneStackBase';
import {isBigScreen, isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {NativeApplication} from '@/platform/system';
import {ApplicationTile, applicationTileHeight, gameTileHeight, tileWidth} from './appsGames/ApplicationTile';
import {openApplication, useNativeApplications} from './appsGames/useNativeApplications';

const {margins} = dimensions;
const rowLayout = {
  insets: {left: 140 + margins.xsmall, right: margins.large},
  itemWidth: tileWidth + 2 * margins.medium,
  navArrowsEnabled: isDesktopBrowser,
};
const rowKinds = [
  {isGame: false, label: 'appsGames.apps', itemHeight: applicationTileHeight},
  {isGame: true, label: 'appsGames.games', itemHeight: gameTileHeight},
];
const styles = createStyles({content: {flex: 1, alignSelf: 'stretch', marginTop: margins.xxLarge}});

const createTile: CreateAnimatedTile<NativeApplication> =
  ({data, onMount}, {refHandler}) =>
  focused => (
    <ApplicationTile
      ref={refHandler}
      application={data}
      staticallyFocused={focused}
      onMount={onMount}
      onPress={openApplication}
    />
  );

/** What is installed on a device whose launcher the application is. */
export function AppsGamesScreen() {
  const {t} = useTranslation();
  const applications = useNativeApplications();
  const [onReady, focus] = useFocusParent();
  useSTBMenu(() => focus());
  const rows = useMemo(
    () =>
      rowKinds.flatMap(({isGame, label, itemHeight}) => {
        const items = applications?.filter(application => application.isGame === isGame) ?? [];
        const dataFetcherFactory = createDataFetcherFactoryFromArray(items);
        return items.length > 0 ? [{title: t(label), itemHeight, dataFetcherFactory}] : [];
      }),
    [applications, t],
  );

  return (
    <ZelvoScreen testID="screen_apps_games" menuState={STBMenuState.Above}>
      <FocusParent rememberLastFocused enterStrategy="topLeft" onReady={onReady} style={styles.content}>
        {!applications && <PageSpinner />}
        {rows.length > 0 && (
          <AnimatedSwimlaneStackBase<NativeApplication>
            focusOnAppear
            fixedFocusPosition={isBigScreen}
            swimlaneComponents={rows}
            swimlaneItemHeight={gameTileHeight}
            createTile={createTile}
            setupSwimlane={index => ({
              ...rowLayout,
              header: rows[index]?.title,
              itemHeight: rows[index]?.itemHeight ?? gameTileHeight,
              dataFetcherFactory: rows[index]?.dataFetcherFactory ?? createEmptyDataFetcherFactory(),
            })}
          />
        )}
      </FocusParent>
    </ZelvoScreen>
  );
}

export default AppsGamesScreen;
