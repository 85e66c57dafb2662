/*
 * Shows a whole page: a spinner while it is loading, then its rows, with a failure notice when a
 * retry is on offer. If the screen draws the banners itself, they are handed to it first and the
 * rows stay hidden until its promise settles, whether it succeeds or fails.
 */
import {memo, useMemo, useState} from 'react';
import {useLazyEffect} from '@/foundation/hooks';
import {askAhead} from '../data/createContentFetcherFactory';
import type {UXMComponentStackData} from '../data/useUXMComponentStack';
import {PageFailure} from '../PageFailure';
import {PageSpinner} from '../PageSpinner';
import {usePage} from '../usePage';
import type {UXMComponentStackProps} from '../UXMComponentStackProps';
import {PageRows} from './PageRows';
import {insertCustomRows} from './rowList';

/** One may turn out to be empty. */
const rowsBelowBanner = 2;

/** A page on a big screen. Its rows are asked for beside banners that the screen shows itself, and drawn after them. */
export const UXMComponentStackGrosso = memo(function UXMComponentStackGrosso(props: UXMComponentStackProps) {
  const {displayPromotionalBanners, onLoadExternalPromotionalBanners, customComponents} = props;
  const {tag, page} = usePage(props);
  const {fetching, components, promotionalBanners} = page;
  // Without a loader the banners stay among the rows, even if displayPromotionalBanners is off.
  const areBannersExternal = !displayPromotionalBanners && onLoadExternalPromotionalBanners !== undefined;

  const [pageWithBanners, setPageWithBanners] = useState<UXMComponentStackData | undefined>(undefined);
  useLazyEffect(() => {
    if (fetching || !areBannersExternal) return undefined;
    let isLatest = true;
    const release = () => isLatest && setPageWithBanners(page);
    // The first two rows are requested before the banners are handed over, so that both load side
    // by side.
    const forgetRows = askAhead(components.slice(0, rowsBelowBanner), page.contentQueryFlags);
    onLoadExternalPromotionalBanners(promotionalBanners).then(release, release);
    return () => {
      isLatest = false;
      forgetRows();
    };
  }, [page, areBannersExternal]);

  const rows = useMemo(
    () => [
      ...(areBannersExternal ? [] : promotionalBanners),
      ...insertCustomRows(components, customComponents),
    ],
    [areBannersExternal, promotionalBanners, components, customComponents],
  );

  // Compared by identity: banners that were ready for an earlier page do not release this one.
  if (fetching || (areBannersExternal && pageWithBanners !== page)) return <PageSpinner />;
  return (
    <>
      <PageRows {...props} {...{tag, rows}} contentQueryFlags={page.contentQueryFlags} />
      {page.retry && <PageFailure onRetry={page.retry} />}
    </>
  );
});
