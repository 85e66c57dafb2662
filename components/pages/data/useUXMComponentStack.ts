/*
 * Loads the page of a link and hands it out split into banners, rows or a grid, with its loading
 * and retry state. readPage fetches and splits, useScreenData keeps the result and compares it
 * with the next reading, and the hook adds what the screen needs to draw. When the kept page
 * changes and has a hero banner, that banner also decides whether background playback is allowed.
 */
import {useMemo} from 'react';
import {useScreenData} from '@/components/kit/data';
import {logFailure} from '@/components/kit/data/logFailure';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useLazyEffect} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import {mw} from '@/mw/mw';
import {isHeroBanner} from './componentKinds';
import {splitPage, type PageContent, type PageRules} from './splitPage';

export interface UXMComponentStackData extends PageContent {
  fetching: boolean;
  /** Asks again; only while there is nothing to show because the request has failed. */
  retry?: (() => void) | undefined;
}

export interface PageOptions extends PageRules {
  link?: CMSLink | undefined;
  onAllowBackgroundPlayback?: ((allowed: boolean) => void) | undefined;
}

/**
 * One shared object, because the hook recognises an empty page by identity.
 */
const emptyPage: PageContent = {components: [], promotionalBanners: []};

const readPage = async (tag: string, link: CMSLink, rules: PageRules): Promise<PageContent> => {
  const {componentGroup} = await mw.cms
    .getPage(link)
    .catch(logFailure(tag, `Error fetching page "${link.slug}":`));
  const components = componentGroup[0]?.components;
  if (!components?.length) {
    Log.error(tag, `No components for page "${link.slug}"!`);
    return emptyPage;
  }
  Log.info(tag, `Fetched UXM components for page ${link.slug}:`, components);
  return splitPage(components, rules);
};

/**
 * JSON leaves out undefined fields, so an absent grid equals one set to undefined.
 */
const isSamePage = (shown: PageContent, read: PageContent): boolean =>
  JSON.stringify(shown) === JSON.stringify(read);

/**
 * The page behind the latest link, read anew once a day: a television may never be switched off. A page that fails leaves
 * the one before it.
 */
export const useUXMComponentStack = ({
  tag,
  link,
  onAllowBackgroundPlayback,
  ...rules
}: PageOptions & {tag: string}): UXMComponentStackData => {
  const {data, isLoading, error, reload} = useScreenData(
    async () => (link ? readPage(tag, link, rules) : emptyPage),
    [link],
    {keepsLast: link !== undefined, maxAge: DateUtils.msInDay, isSame: isSamePage},
  );
  useLazyEffect(() => {
    const hero = data?.promotionalBanners.find(isHeroBanner);
    if (!hero || !onAllowBackgroundPlayback) return;
    // Where tiles play in a desktop browser, background playback is refused whatever the hero's
    // settings say; elsewhere a missing setting means allowed.
    const tilesPlay = isDesktopBrowser && mw.configuration.isTilePlaybackEnabled;
    onAllowBackgroundPlayback((hero.settings?.allowBackgroundPlayback ?? true) && !tilesPlay);
  }, [data]);

  const fetching = link !== undefined && isLoading;
  // A failed daily reading with a page still on show offers no retry.
  const hasFailed = error !== undefined && (!data || data === emptyPage);
  // The object keeps its identity until one of these values changes, so it can serve as a
  // dependency.
  return useMemo(
    () => ({...(data ?? emptyPage), fetching, retry: hasFailed ? reload : undefined}),
    [data, fetching, hasFailed, reload],
  );
};
