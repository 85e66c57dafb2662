import {useMemo, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useFunction, useLazyEffect} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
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

const emptyPage: PageContent = {components: [], promotionalBanners: []};

/** The page behind the latest link. A page that fails leaves the one before it, and is asked for again. */
export const useUXMComponentStack = ({
  tag,
  link,
  onAllowBackgroundPlayback,
  ...rules
}: PageOptions & {tag: string}): UXMComponentStackData => {
  const [{page, settledLink}, setState] = useState<{page?: PageContent | undefined; settledLink?: CMSLink}>(
    {},
  );
  const [retries, setRetries] = useState(0);
  const reattempts = useReattempts();
  const retry = useFunction(() => {
    setState({});
    setRetries(retries + 1);
  });

  const fetchPage = useFunction(async (wanted: CMSLink): Promise<PageContent | undefined> => {
    try {
      const components = (await mw.cms.getPage(wanted)).componentGroup[0]?.components;
      if (!components?.length) {
        Log.error(tag, `No components for page "${wanted.slug}"!`);
        return emptyPage;
      }
      Log.info(tag, `Fetched UXM components for page ${wanted.slug}:`, components);
      return splitPage(components, rules);
    } catch (error) {
      Log.error(tag, `Error fetching page "${wanted.slug}":`, error);
      return undefined;
    }
  });

  useChangeEffect(() => reattempts.current.end(), [link]);

  useLazyEffect(() => {
    if (!link) {
      setState({});
      return undefined;
    }
    let isLatest = true;
    void fetchPage(link).then(fetched => {
      if (!isLatest) return;
      setState(before => ({page: fetched ?? before.page, settledLink: link}));
      if (fetched) reattempts.current.end();
      else reattempts.current.schedule(() => setRetries(count => count + 1));
    });
    return () => {
      isLatest = false;
    };
  }, [link, retries]);

  useLazyEffect(() => {
    const hero = page?.promotionalBanners.find(isHeroBanner);
    if (!hero || !onAllowBackgroundPlayback) return;
    const tilesPlay = isDesktopBrowser && mw.configuration.isTilePlaybackEnabled;
    onAllowBackgroundPlayback((hero.settings?.allowBackgroundPlayback ?? true) && !tilesPlay);
  }, [page]);

  const fetching = link !== undefined && link !== settledLink;
  const hasFailed = !page && link !== undefined && !fetching;
  return useMemo(
    () => ({...(page ?? emptyPage), fetching, retry: hasFailed ? retry : undefined}),
    [page, fetching, hasFailed, retry],
  );
};
