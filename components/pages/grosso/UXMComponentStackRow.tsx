/*
 * Chooses what to draw for one component of a page and fits the stack's row props to it. Some
 * renderers are loaded on demand. A component with the wrong data source, without a banner mode or
 * of an unsupported type becomes a NoRow, which draws nothing and reports itself empty, so that
 * rows waiting for it can go on.
 */
import {memo, type ReactNode, type RefCallback} from 'react';
import {PromotionalBanner} from '@/components/banners/PromotionalBanner';
import {getPromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {Log} from '@/foundation/core/log';
import type {ContentQueryFlags} from '@/foundation/domain';
import {useEffectOnce} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {ComponentType, isDataSourceFilterBased, type Component} from '@/mw/cms/model/Component';
import {getPromotionalBannerDataSource, isComponentDataSourceMenuBased} from '../data/componentKinds';
import {CustomComponentType, type CustomComponent} from '../data/CustomComponent';
import {PreviewPlaybackOwners} from '../PreviewPlaybackOwners';
import {MenuSwimlaneGrosso} from '../rows/menu/MenuSwimlaneGrosso';
import type {RowHandle, RowProps} from '../rows/RowProps';
import {SwimlaneBasedStackRow} from '../rows/SwimlaneBasedStackRow';
import type {RowOptions} from '../UXMComponentStackProps';
import {getGapBelowBanner} from './rowList';

// Pages of the home screen have none of these.
const BreadcrumbSwimlane = loadOnDemand(
  async () => (await import('../rows/BreadcrumbSwimlane')).BreadcrumbSwimlane,
);
const VodScreenQueryParameters = loadOnDemand(
  async () => (await import('../rows/VodScreenQueryParameters')).VodScreenQueryParameters,
);
const SwimlaneWithHighlightedBanner = loadOnDemand(
  async () =>
    (await import('../rows/highlighted/SwimlaneWithHighlightedBanner')).SwimlaneWithHighlightedBanner,
);

interface Props extends RowProps, RowOptions {
  ref: RefCallback<RowHandle>;
  /**
   * Used for the tag of log messages.
   */
  debugName: string;
  component: Component | CustomComponent;
  contentQueryFlags?: ContentQueryFlags | undefined;
}

/** Stands for a row that cannot be drawn, until the stack has taken it out. */
const NoRow = ({
  tag,
  reason,
  onLoaded,
}: {
  tag: string;
  reason?: string | undefined;
  onLoaded: RowProps['onLoaded'];
}): null => {
  // Reports after mounting, not while rendering, because the report changes state in the parents.
  useEffectOnce(() => {
    if (reason) Log.info(tag, reason);
    // A type in the loading order must report too: a dynamic banner ends here, and without this
    // the rows that wait for it would stay pending.
    onLoaded?.(true);
  });
  return null;
};

function renderRow({debugName, component, promotionalBannerProps, ...row}: Props): ReactNode {
  const skip = (reason?: string) => (
    <NoRow tag={`UXMComponentStackRow - ${debugName}`} reason={reason} onLoaded={row.onLoaded} />
  );
  const misconfigured = (type: string, expected: string) =>
    skip(`Incorrect configuration, component type is ${type} but dataSource is not ${expected}.`);
  const mediaRow = (media: Component) =>
    isDataSourceFilterBased(media.dataSource) ? (
      <SwimlaneBasedStackRow {...row} component={media} />
    ) : (
      misconfigured('Swimlane', 'based on filters')
    );

  switch (component.type) {
    case ComponentType.CorvanaNode:
    case ComponentType.Custom:
    case ComponentType.Filterng:
    case ComponentType.Swimlane:
    case ComponentType.SwimlaneLiveEvents:
    case ComponentType.SwimlaneSports:
      return mediaRow(component);
    case ComponentType.SwimlaneWithHighlightedBanner:
      // getInitialHeight makes the same distinction; if the two differ, the stack starts with the
      // wrong height.
      if (isDesktopBrowser) return mediaRow(component);
      if (!isDataSourceFilterBased(component.dataSource))
        return misconfigured('SwimlaneWithHighlightedBanner', 'based on filters');
      return <SwimlaneWithHighlightedBanner {...row} component={component} />;
    case ComponentType.SwimlaneMenu:
      if (!isComponentDataSourceMenuBased(component)) return misconfigured('SwimlaneMenu', 'a menuSlug');
      return <MenuSwimlaneGrosso {...row} component={component} />;
    case ComponentType.HeroBanner:
    case ComponentType.Hotspot: {
      // The rest of the banner props is spread last below and so wins over what is set there;
      // defaultMode and style are taken out because they are worked in separately.
      const {defaultMode, style, ...banner} = promotionalBannerProps ?? {};
      const mode = getPromotionalBannerMode(defaultMode, component);
      // Skipped without a log entry; PageRows counts the height of such a banner as 0 before the
      // minimum applies.
      if (!mode) return skip();
      // onLoaded is wrapped below to add the gap under the banner, as the first height does: 400
      // with a gap of 24 is reported as 424.
      const {ref, pending, onLoaded, onElementFocus, previewPlaybackSupported} = row;
      return (
        <PromotionalBanner
          expanded
          {...{mode, pending, onElementFocus, previewPlaybackSupported}}
          onLoaded={(empty, height) => onLoaded?.(empty, height + getGapBelowBanner(mode))}
          ref={ref}
          dataSource={getPromotionalBannerDataSource(component)}
          staticallyFocused={row.focused}
          previewPlaybackEnabled={row.previewPlaybackOwners !== PreviewPlaybackOwners.Swimlanes}
          style={[style, row.layout]}
          {...banner}
        />
      );
    }
    // The row props come last, so they win over component.props.
    case CustomComponentType.breadcrumbs:
      return (
        <BreadcrumbSwimlane items={component.data} title={component.title} {...component.props} {...row} />
      );
    // The row's ref is not passed on, so PageRows finds no handle for this row: presses do
    // nothing, and moving up or down gets the default answer.
    case CustomComponentType.queryParameters:
      return (
        <VodScreenQueryParameters
          {...component.props}
          onLoaded={row.onLoaded}
          style={[component.props.style, row.layout]}
        />
      );
    default:
      return skip(`Displaying UXM component of type ${component.type} is not supported yet.`);
  }
}

/** Picks the row for a component of a page. */
export const UXMComponentStackRow = memo(function UXMComponentStackRow(props: Props) {
  // Memoised: HeldRow keeps ref and onLoaded the same so that unchanged rows are not drawn again.
  return renderRow(props);
});
