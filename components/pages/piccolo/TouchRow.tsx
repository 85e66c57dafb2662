/*
 * Chooses how one component is drawn: as a row of menus, of reels or of general media. The kinds
 * share the header, the insets and the state callback, while the two media kinds also share a
 * memoized bundle of fetcher factory, header actions and data events. The order of the checks
 * matters, since a component can meet more than one of them. Whichever branch is taken, the row
 * number and state callback go along, so that the stack above can count the row.
 */
import {memo, useMemo} from 'react';
import type {DataFetcherState, HeaderAction, MetaEventsEmitter} from '@/components/kit/data';
import {NamedAction, type VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import {IconType} from '@/components/kit/icons';
import type {Insets} from '@/components/kit/swimlanes';
import {SwimlanePiccolo} from '@/components/kit/swimlanes/SwimlanePiccolo';
import {getSwimlaneItemSize} from '@/components/kit/swimlanes/swimlaneSizes';
import {MediaTile, StaticTile} from '@/components/kit/tiles';
import {ComponentDataSourceType, ComponentType, type Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {getFirstFilter, isVerticalSwimlane} from '../data/componentKinds';
import {createContentFetcherFactory} from '../data/createContentFetcherFactory';
import {MenuSwimlanePiccolo} from './MenuSwimlanePiccolo';
import {ReelSwimlane} from './ReelSwimlane';
import {calculateSwimlaneHeight} from './swimlaneHeights';

export interface TouchRowOptions {
  /**
   * Called while the data below is memoized, with the function itself as a dependency. A new
   * function on each render would also make a new fetcher factory each time.
   */
  createVisibilityLimits?: ((component: Component) => readonly VisibilityLimit<unknown>[]) | undefined;
  createStaticHeaderActions?: ((component: Component) => readonly HeaderAction[]) | undefined;
  onMenuPress?: ((menu: Menu) => void) | undefined;
  onFirstTileMount?: (() => void) | undefined;
}

interface Props extends TouchRowOptions {
  component: Component;
  row: number;
  insets: Insets;
  emitter: MetaEventsEmitter;
  /**
   * `location` receives the title of the row, and `fallback` is what the tile hands over with the
   * press.
   */
  onPlay: (media: MediaObject, location: string, fallback: () => void) => void;
  onDataFetcherStateChanged: (state: DataFetcherState, row: number) => void;
}

/** One row of a page on a phone or tablet: of menu items, of reels, or of other media. */
export const TouchRow = memo(function TouchRow({
  component,
  emitter,
  createVisibilityLimits,
  createStaticHeaderActions,
  onMenuPress,
  onPlay,
  ...props
}: Props) {
  const {title, settings = {}} = component;
  const {directPlayback} = settings;
  // May be missing. Then no data events are subscribed by filter and the reel branch is skipped.
  const filter = getFirstFilter(component);
  const vertical = isVerticalSwimlane(component);
  // Keeps the fetcher factory and the header actions the same between renders, as long as the
  // component, the creators, the emitter and the filter stay the same.
  const data = useMemo(
    () => ({
      dataFetcherFactory: createContentFetcherFactory(component, createVisibilityLimits?.(component)),
      staticHeaderActions: createStaticHeaderActions?.(component),
      ...(filter && emitter.getDataEventsForFilter(filter)),
    }),
    [component, createVisibilityLimits, createStaticHeaderActions, emitter, filter],
  );
  // `props` still holds `row`, `insets`, `onFirstTileMount` and `onDataFetcherStateChanged`; what
  // was taken out above is passed on only where a branch needs it.
  const swimlane = {
    ...props,
    header: title,
    headerIcon: directPlayback ? IconType.DirectPlayback : undefined,
  };

  // Comes first, so a component of the reel type with a menu data source is a menu row.
  // `calculateSwimlaneHeight` decides the same way, and the two must agree or the visible rows are
  // computed with wrong heights.
  if (component.dataSource.type === ComponentDataSourceType.Menu)
    return <MenuSwimlanePiccolo {...swimlane} {...{component, onMenuPress}} />;
  // Reels need a filter to open their screen. Without one the row falls through to the general
  // swimlane.
  if (component.type === ComponentType.SwimlaneReels && filter)
    return <ReelSwimlane {...swimlane} {...data} filter={filter} />;

  // The global configuration wins when it is on; otherwise the component's own setting decides.
  const config = {
    showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle || settings.showEpisodeTitle,
  };
  // With direct playback a press goes to `onPlay` together with the row's title. Otherwise the
  // tile gets no handler from here.
  const onPress = directPlayback
    ? (media: MediaObject, fallback: () => void) => onPlay(media, title, fallback)
    : undefined;
  // Without filters it finds nothing, and reports so.
  return (
    <SwimlanePiccolo<MediaObject | NamedAction>
      {...swimlane}
      {...data}
      {...getSwimlaneItemSize(vertical)}
      filter={filter}
      showHeaderActions
      swimlaneHeight={calculateSwimlaneHeight(props.insets, component)}
      loadingPlaceholderComponent={() => <StaticTile empty focusable={false} vertical={vertical} />}
      createTile={({data: item, onMount, onVisibilityChangeRequest}) =>
        item instanceof NamedAction ? (
          <StaticTile {...{onMount, vertical}} label={item.label} onPress={item.onPress} />
        ) : (
          <MediaTile
            {...{onMount, onVisibilityChangeRequest, vertical, config, onPress}}
            media={item}
            contentLocation={title}
          />
        )
      }
    />
  );
});
