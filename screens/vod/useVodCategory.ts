/*
 * Loads the menu behind a VOD screen and merges what becomes of it into one content state. Every
 * load and reset raises a generation number, and updates made under an older number are dropped. A
 * protected adult category reaches the state only after its PIN check; a refusal leads back or,
 * from a root screen, home. Clearing the content also lets refresh load again, since refresh does
 * nothing while a category is there.
 */
import {StackActions} from '@react-navigation/native';
import {useRef, useState} from 'react';
import {useIsStackFocused, useOnStackBlurred} from '@/components/kit/focus';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {useWhenInView} from '@/components/kit/data/useWhenInView';
import {mapMenuToVodCategory, type VodCategory} from '@/components/pages/data/vodCategory';
import {Log} from '@/foundation/core/log';
import {
  useAppState,
  useChangeEffect,
  useFunction,
  useIsPutAway,
  useIsScreenFocused,
  useNavigation,
  useRouteParams,
  useUnmountEffect,
} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {AppRoutes} from '@/foundation/ui/routes';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import {toVodCategory} from './toVodCategory';
import {useAdultCheck} from './useAdultCheck';

export type VodParams = {link: CMSLink; menuSlug: string; parentLabel: string; navigationBarVisible: boolean};

interface Content {
  category?: VodCategory | undefined;
  loading?: boolean;
  hasFailed?: boolean;
  /** Of the grid. */
  filters?: readonly CMSFilter[] | undefined;
  isSeenFilterAvailable?: boolean;
  /** What the category's page turned out to be. */
  grid?: Component;
  menuGrid?: Component;
}

/** The category of a VOD screen: its loading, the ways out of it, and its end when nobody looks. */
export function useVodCategory(tag: string) {
  const navigation = useNavigation();
  const {link, menuSlug} = useRouteParams<VodParams>();
  // The route's menuSlug wins; the link serves only when that is missing or empty.
  const slug = menuSlug ? String(menuSlug) : link?.slug;
  const isRoot = !useIsStackScreen();
  const {mayOpen, mayShow, cancelCheck, renderUnlockModal} = useAdultCheck(slug);
  const [content, setContent] = useState<Content>({});

  // Each load and each reset ends what was under way.
  const generation = useRef(0);
  // After this no pending answer counts as the latest, so none sets state on a screen that is
  // gone.
  useUnmountEffect(() => {
    generation.current++;
  });
  // Takes the current number without raising it. fetchSubCategories raises it first and so ends
  // earlier work, while showGrid joins the load whose page it is showing.
  const followGeneration = () => {
    const own = generation.current;
    const isLatest = () => own === generation.current;
    const update = (change: Content) => isLatest() && setContent(current => ({...current, ...change}));
    return {isLatest, update};
  };

  // A failure becomes false here. Passed on, it would reach the catch of fetchSubCategories and
  // mark a category that did load as failed.
  const checkSeenFilter = (filters: CMSFilter[]) =>
    mw.catalog.isSeenFilterAvailableForCategory(filters).catch((error: unknown) => {
      Log.error(tag, 'Error checking if seen filter is available for subcategory: ', error);
      return false;
    });

  // The result tells whether there was a screen to go back to; on a root screen nothing happens
  // and it is false.
  const onBack = useFunction((): boolean => {
    Log.info(tag, 'onBack');
    if (!isRoot) navigation?.goBack();
    return !isRoot;
  });

  const reattempts = useReattempts();
  // Looks at hasFailed again when its turn comes, as a refresh may have succeeded meanwhile. Being
  // silent, it leaves the content as it is until the answer arrives.
  const fetchAgain = useWhenInView(() => {
    if (content.hasFailed) void fetchSubCategories({isSilent: true});
  });

  async function fetchSubCategories({isSilent = false} = {}): Promise<void> {
    if (!slug) return Log.error(tag, 'fetchSubCategories: Did not receive slug for vod menu!');
    generation.current++;
    const {isLatest, update} = followGeneration();
    // Replaces the whole content instead of merging, so an old grid, filters and failure go too.
    if (!isSilent) setContent({loading: true});
    try {
      const menu = await mw.cms.getMenu(slug, 1);
      if (isLatest()) reattempts.current.end();
      const category = toVodCategory(menu);
      // An outdated load must not open a PIN prompt. It falls through instead to updates that do
      // nothing.
      if (isLatest() && !(await mayShow(category))) {
        update({loading: false});
        // Asked again because a reset or a newer load may have come while the PIN prompt was open;
        // navigating then would leave the wrong screen.
        if (isLatest() && !onBack()) navigation?.navigate(AppRoutes.Home);
        return;
      }
      const filters = menu.filter && [menu.filter];
      update({category, filters, loading: false, hasFailed: false});
      // The category is already shown by now, and the seen filter follows when its check is done.
      // With children the check is skipped.
      if (isLatest() && filters && category.children.length === 0)
        update({isSeenFilterAvailable: await checkSeenFilter(filters)});
    } catch (error) {
      if (isLatest()) {
        Log.error(tag, 'Error fetching subcategories: ', error);
        if (isPassingError(error)) reattempts.current.schedule(fetchAgain);
      }
      update({loading: false, hasFailed: true});
    }
  }

  const refresh = useFunction(() => {
    if (!content.category) void fetchSubCategories();
  });
  const reset = () => {
    Log.info(tag, 'Resetting screen content');
    // Without this a load still under way would put its category back into the cleared content.
    generation.current++;
    reattempts.current.end();
    cancelCheck();
    setContent({});
  };
  useOnStackBlurred(reset);

  const {isScreenFocused} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused();
  const isInBackground = useAppState() === 'background';
  const isPutAway = useIsPutAway();
  useChangeEffect(() => {
    // Losing the stack's focus has already cleared the content through useOnStackBlurred.
    if (!isStackFocused) return;
    if (isInBackground) {
      const {category} = content;
      // A PIN may have to be asked for again.
      if (!isPutAway && category && !category.isAdult) return;
      Log.info(tag, 'app gone to background, clearing swimlanestack');
      reset();
    } else if (isScreenFocused) {
      Log.info(tag, 'app came back to foreground, vod screen is focused, refreshing content immediately');
      // Loads only if the content was cleared in the background; a category that was kept stays as
      // it is.
      refresh();
    } else {
      Log.info(
        tag,
        'app came back to foreground, vod screen is blurred, it will be refreshed when it becomes focused',
      );
    }
  }, [isInBackground]);
  // A link may give the screen that is shown another category.
  useChangeEffect(() => {
    // The load would replace the content itself, but the old slug's reattempts and PIN prompt have
    // to end too, and without a slug the load returns before clearing anything.
    reset();
    void fetchSubCategories();
  }, [slug]);

  const openCategory = useFunction(async (category: VodCategory) => {
    if (!(await mayOpen(category))) return;
    Log.info(tag, 'onCategoryPress', category.label);
    // A second press comes while the first is still opening its screen.
    if (!navigation?.isFocused()) return;
    const params = {menuSlug: category.slug?.slug, parentLabel: content.category?.label};
    navigation.dispatch(StackActions.push(AppRoutes.VodCategory, params));
  });

  // The undefined page comes after the spread and so overrides the category's own, leaving the
  // place to the grid.
  const getCategoryWithoutPage = () => content.category && {...content.category, page: undefined};
  return {
    ...content,
    isRoot,
    refresh,
    onBack,
    renderUnlockModal,
    onSubCategoryPress: useFunction((category: VodCategory) => void openCategory(category)),
    onMenuPress: useFunction((menu: Menu) => void openCategory(mapMenuToVodCategory(menu))),
    /** The page is one grid, which takes its place. */
    showGrid: useFunction(async (grid: Component, {checksSeenFilter}: {checksSeenFilter: boolean}) => {
      const {update} = followGeneration();
      const category = getCategoryWithoutPage();
      const filters = isDataSourceFilterBased(grid.dataSource) ? grid.dataSource.filters : undefined;
      // Awaited before the grid is set, so the grid does not appear ahead of its seen filter.
      if (filters && checksSeenFilter) update({isSeenFilterAvailable: await checkSeenFilter(filters)});
      update({category, grid, filters});
    }),
    showMenuGrid: useFunction((menuGrid: Component) =>
      setContent({...content, category: getCategoryWithoutPage(), menuGrid}),
    ),
  };
}

export type Vod = ReturnType<typeof useVodCategory>;
