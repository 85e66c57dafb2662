/*
 * Loads a page and shows one of four things: a spinner, a failure with a retry, a single menu grid
 * or a stack of rows. `usePage` supplies the state, and the header given by the screen is placed
 * above the grid or the rows. Promotional banners go the other way, out to the screen through a
 * callback whenever they change.
 */
import {memo, useCallback} from 'react';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {useLazyEffect} from '@/foundation/hooks';
import type {Component} from '@/mw/cms/model/Component';
import {useCreateDefaultVisibilityLimits, useShowAllActionCreator} from '../data/showAll';
import {PageFailure} from '../PageFailure';
import {PageSpinner} from '../PageSpinner';
import {usePage} from '../usePage';
import type {UXMComponentStackProps, VisibleEntry} from '../UXMComponentStackProps';
import {GridMenuPiccolo} from './GridMenuPiccolo';
import {MediaTileSwimlanesStack} from './MediaTileSwimlanesStack';

/** A page on a phone or tablet. Its banners are the screen's, which hands them back as the header. */
export const UXMComponentStackPiccolo = memo(function UXMComponentStackPiccolo(
  props: UXMComponentStackProps,
) {
  const {header, rowInsets, visibleRowInsets, onMenuPress, onReady, onVisibleComponentsChange} = props;
  // The undefined stands after the spread on purpose: it overrides whatever the caller passed
  // under that name.
  const {fetching, components, promotionalBanners, gridMenu, retry} = usePage({
    ...props,
    getContentQueryFlags: undefined,
  }).page;
  const bottomPadding = useExtraBottomPadding();
  const createVisibilityLimits = useCreateDefaultVisibilityLimits();
  const createShowAllAction = useShowAllActionCreator();
  // Must keep its identity, because `TouchRow` rebuilds its fetcher factory when this function
  // changes.
  const createStaticHeaderActions = useCallback(
    (component: Component) => [createShowAllAction(component)],
    [createShowAllAction],
  );

  useLazyEffect(
    () => void props.onLoadExternalPromotionalBanners?.(promotionalBanners),
    [promotionalBanners],
  );
  // Speaks only for the grid and the failure, which have no rows to wait for. With rows, the stack
  // calls `onReady` itself once its first batch has reported.
  useLazyEffect(() => {
    if ((gridMenu || retry) && !fetching) onReady?.();
  }, [gridMenu, retry, fetching]);

  // Checked before `retry`, so a page that is loading shows the spinner even if a retry function
  // is present.
  if (fetching) return <PageSpinner />;
  if (retry) return <PageFailure onRetry={retry} />;
  const top = {headerElement: header?.element, topInset: header?.height};
  if (gridMenu)
    return <GridMenuPiccolo {...top} component={gridMenu} onMenuPress={onMenuPress} style={bottomPadding} />;
  // The stack reports row numbers, which are turned into components here; 'header' stays as it is
  // and a number without a component is dropped. If the caller does not listen, the stack gets no
  // callback and skips the calculation.
  return (
    <MediaTileSwimlanesStack
      {...top}
      {...{visibleRowInsets, createVisibilityLimits, createStaticHeaderActions, onMenuPress, onReady}}
      uxmComponents={components}
      swimlaneInsets={rowInsets}
      onVisibleRowsChange={
        onVisibleComponentsChange &&
        (rows =>
          onVisibleComponentsChange(
            rows.flatMap<VisibleEntry>(row => (row === 'header' ? row : (components[row] ?? []))),
          ))
      }
    />
  );
});
