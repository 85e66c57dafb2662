/*
 * Shows the content of one category as a grid. The category comes from the route: a soft link is
 * looked up in the catalog, while a component brings its filters along. `useCategory` turns this
 * into a category, a missing one or a failure that can be retried. The grid reads the media by the
 * category's filters and reports them to `onNewData`, which may offer the seen filter and change
 * the title, so that what was loaded flows back into the header.
 */
import {useState} from 'react';
import {BigScreenTitlePosition} from '@/components/header/BigScreenHeaderProps';
import {STBMenuState} from '@/components/kit/contexts';
import {useScreenData} from '@/components/kit/data';
import {logFailure} from '@/components/kit/data/logFailure';
import {FocusParent} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import {DetailsNotAvailable} from '@/components/mediadetails/DetailsNotAvailable';
import {PageFailure} from '@/components/pages/PageFailure';
import {ScreenMediaGrid} from '@/components/pages/ScreenMediaGrid';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {Log} from '@/foundation/core/log';
import {useFunction, useNavigation, useRouteParams} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {
  isSeenFilterAvailableForFilter,
  requiresSwimlaneDynamicTitle,
  type CMSFilter,
} from '@/mw/cms/model/CMSFilter';
import {isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import type {SoftLink} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {SortAndFilterRow} from './vod/SortAndFilterRow';
import {useQueryOptions, type QueryOptions} from './vod/useQueryOptions';

const TAG = 'MediaGridScreen';

type Params = {component: Component; softlink: SoftLink; queryOptions: Partial<QueryOptions>};
type MediaGridCategory = {title: string; filters: readonly CMSFilter[]};

async function createCategory({
  softlink,
  component,
}: Partial<Params>): Promise<MediaGridCategory | undefined> {
  // A soft link goes before a component, but without an `idType` it cannot be looked up and the
  // component gets its turn.
  if (softlink?.idType) {
    const {id, name} = await mw.catalog
      .getSoftlinkCategory(softlink.id, softlink.idType)
      .catch(logFailure(TAG, 'Error creating Category from softlink'));
    return {
      title: name,
      filters: [{value: id, cacheTimeInMinutes: 0, isPersonal: false, isSpecial: false}],
    };
  }
  if (component?.dataSource && isDataSourceFilterBased(component.dataSource))
    return {title: component.title, filters: component.dataSource.filters};
  // Having nothing to show is a result here, not an error: `useCategory` tells it from a failure
  // by the undefined value.
  Log.debug(TAG, 'There is nothing to show - component is missing');
  return undefined;
}

function useCategory(params: Partial<Params>) {
  // The same choice as in `createCategory`, so that the dependency is the object that is really
  // read.
  const source = params.softlink?.idType ? params.softlink : params.component;
  // Two categories count as the same even if their filters differ; just going from one to none, or
  // back, is a change. `createCategory` builds a new object on every successful run, so a
  // comparison by identity would see a change each time.
  const {data, isLoading, error, isMissing, reload} = useScreenData(() => createCategory(params), [source], {
    isSame: (shown, read) => (shown === undefined) === (read === undefined),
  });
  // The new title is stored with the category that it was made for. Once `data` is another object
  // the comparison below fails and that category's own title shows, without an effect to clear the
  // old one.
  const [renamed, rename] = useState<{category: MediaGridCategory; title: string}>();
  // No loading, no data and no error together mean that `createCategory` resolved to undefined,
  // which is treated like content that is missing. `retry` is left out for missing content, so the
  // notice and the retry page don't show together.
  return {
    category: data,
    title: (renamed?.category === data ? renamed?.title : data?.title) ?? '',
    rename,
    isMissing: isMissing || !(isLoading || data || error),
    retry: error && !isMissing ? reload : undefined,
  };
}

/** The whole content of one category. */
export function MediaGridScreen() {
  const navigation = useNavigation();
  const params = useRouteParams<Params>();
  const {category, title, rename, isMissing, retry} = useCategory(params);
  const goBack = () => navigation?.goBack();
  const {queryOptions, controls} = useQueryOptions(params.queryOptions);
  const [isSeenFilterAvailable, setSeenFilterAvailable] = useState(false);

  // Goes by the first filter alone. Without a category, or with an empty list of filters, new
  // media change nothing.
  const onNewData = useFunction((media: readonly MediaObject[]) => {
    const filter = category?.filters[0];
    if (!filter) return;
    // This is set to true and not back again: a later page without suitable media must not take
    // away a filter that the viewer may be using. Other platforms are skipped because the row with
    // the filter is drawn on mobile alone.
    if (isMobile && isSeenFilterAvailableForFilter(filter) && mw.catalog.isSeenFilterAvailableForMedia(media))
      setSeenFilterAvailable(true);
    // An empty dynamic title falls back to the category's own, so the header doesn't go blank.
    if (requiresSwimlaneDynamicTitle(filter))
      rename({category, title: mw.catalog.getSwimlaneDynamicTitle(filter) || category.title});
  });

  return (
    <FocusParent trapFocus holdFocus rememberLastFocused enterStrategy="topLeft" style={defaultStyles.flex1}>
      <ZelvoScreen
        popStackOnBack
        showBigScreenHeader
        testID="screen_media_grid"
        menuState={STBMenuState.Hidden}
        mobileHeaderProps={{title, showBackButton: true, onBackPress: goBack}}
        bigScreenHeaderProps={{
          title,
          titlePosition: BigScreenTitlePosition.Left,
          showBackButton: true,
          focusBackButtonOnAppear: false,
          handleBackToFocusBackButton: true,
        }}
      >
        {isMissing && <DetailsNotAvailable onClose={goBack} />}
        {retry && <PageFailure onRetry={retry} />}
        {isMobile && category && (
          <SortAndFilterRow {...controls} isSeenFilterAvailable={isSeenFilterAvailable} />
        )}
        {category && (
          <ScreenMediaGrid
            previewPlaybackSupported
            {...{queryOptions, onNewData}}
            dataSource={category.filters}
            componentSettings={params.component?.settings}
            contentLocation={title}
          />
        )}
      </ZelvoScreen>
    </FocusParent>
  );
}

export default MediaGridScreen;
