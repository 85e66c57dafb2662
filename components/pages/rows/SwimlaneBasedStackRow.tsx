/*
 * Shows the media selected by a component's filters as a swimlane, in a vertical or a horizontal
 * tile format. The props of the swimlane come from separate hooks: useSwimlaneRow for its part in
 * the stack, useMediaRowContent for the data and useDefaultMediaSwimlaneTiles for the tiles. This
 * component adds what depends on the first filter: a heading fetched once data is there, and a
 * press that opens an external link instead of playing. The player launcher is rendered beside the
 * swimlane, since playback starts from here.
 */
import {memo, useCallback, useState} from 'react';
import {DataFetcherState} from '@/components/kit/data';
import type {EnlargementValue} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import {getSwimlaneItemSize} from '@/components/kit/swimlanes/swimlaneSizes';
import {StaticFocusFrame} from '@/components/kit/tiles';
import {useDefaultMediaSwimlaneTiles} from '@/components/kit/tiles/useDefaultMediaSwimlaneTiles';
import {Log} from '@/foundation/core/log';
import {isTitle, type ContentQueryFlags} from '@/foundation/domain';
import {isDesktopBrowser} from '@/foundation/platform';
import {requiresSwimlaneDynamicTitle, SpecialFilter} from '@/mw/cms/model/CMSFilter';
import {ExternalContentObject} from '@/mw/model/media/ExternalContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {getFirstFilter, isVerticalSwimlane} from '../data/componentKinds';
import {PreviewPlaybackOwners} from '../PreviewPlaybackOwners';
import type {ComponentRowProps} from './RowProps';
import {useDirectPlaybackPress} from './useDirectPlayback';
import {useMediaRowContent} from './useRowContent';
import {useSwimlaneRow} from './useSwimlaneRow';

const TAG = 'SwimlaneBasedStackRow';

interface Props extends ComponentRowProps {
  contentQueryFlags?: ContentQueryFlags | undefined;
  previewPlaybackSupported?: boolean | undefined;
  /**
   * When the owners are the promotional banners, this row leaves preview playback off.
   */
  previewPlaybackOwners?: PreviewPlaybackOwners | undefined;
}

/**
 * Looks at the first content of a title and nowhere else. Media of another kind, a title without
 * contents, or a content without an external link ends here silently. A failure to open is logged
 * and does not reach the caller.
 */
function openExternalLink(media: MediaObject): void {
  const link = isTitle(media) ? media.contents[0] : undefined;
  if (!(link instanceof ExternalContentObject) || !link.externalLink) return;
  mw.system
    .openExternalLink(link.externalLink.url)
    .catch((error: unknown) => Log.error(TAG, 'Failed to open the external link', error));
}

/** The big-screen row of the media that a component's filters select. */
export const SwimlaneBasedStackRow = memo(function SwimlaneBasedStackRow(props: Props) {
  const {component, contentQueryFlags, previewPlaybackSupported, previewPlaybackOwners, onDataAvailable} =
    props;
  const {title, settings = {}} = component;
  const {directPlayback} = settings;
  // The later filters of a component have no say in the heading or in what a press does.
  const filter = getFirstFilter(component);
  const vertical = isVerticalSwimlane(component);
  // As long as it holds no title, the header shows the component's own.
  const [dynamicTitle, setDynamicTitle] = useState('');
  const row = useSwimlaneRow(props);
  const content = useMediaRowContent(component, contentQueryFlags);

  const {playOrFallBack, renderPlayerLauncherComponent} = useDirectPlaybackPress(TAG);
  // With the OsSdk filter the fallback is not used: an item without a link does nothing when
  // pressed. With other filters, playOrFallBack receives the fallback along with the title as the
  // content location.
  const play = (_index: number, media: MediaObject, fallback: () => void) =>
    filter?.value === SpecialFilter.OsSdk ? openExternalLink(media) : playOrFallBack(media, title, fallback);
  // Without directPlayback no press handler is passed, which leaves the press to the hook. The
  // episode title shows if either the global configuration or the component's settings ask for it.
  const tiles = useDefaultMediaSwimlaneTiles({
    vertical,
    contentLocation: title,
    onPress: directPlayback ? play : undefined,
    showEpisodeTitle: mw.configuration.showEpisodeTitleInsteadOfSeriesTitle || settings.showEpisodeTitle,
  });
  // Enlargement and vertical exclude each other: a vertical tile gets its frame without
  // enlargement. The callback changes only with the format.
  const renderFocusedTileFrame = useCallback(
    (frame: {enlargementValue: EnlargementValue | undefined}) => (
      <StaticFocusFrame {...frame} enlargement={!vertical} vertical={vertical} />
    ),
    [vertical],
  );

  return (
    <>
      <AnimatedSwimlane<MediaObject>
        {...row}
        {...content}
        {...tiles}
        {...getSwimlaneItemSize(vertical)}
        {...{renderFocusedTileFrame, previewPlaybackSupported, onDataAvailable}}
        visible={props.visible}
        showHeaderActions
        header={dynamicTitle || title}
        headerIcon={directPlayback ? IconType.DirectPlayback : undefined}
        previewPlaybackEnabled={
          isDesktopBrowser && previewPlaybackOwners !== PreviewPlaybackOwners.PromotionalBanners
        }
        onDataFetcherStateChanged={state => {
          // Waits for data, so a row that stays empty never asks the catalogue for a heading. The
          // question is repeated whenever the state comes back to HasData, which lets the heading
          // follow newly loaded content.
          if (state === DataFetcherState.HasData && filter && requiresSwimlaneDynamicTitle(filter))
            setDynamicTitle(mw.catalog.getSwimlaneDynamicTitle(filter));
          // The handler given here replaces the one spread in from row, so it has to pass the
          // state on; otherwise the row would no longer learn about its own data.
          row.onDataFetcherStateChanged(state);
        }}
      />
      {renderPlayerLauncherComponent()}
    </>
  );
});
SwimlaneBasedStackRow.displayName = TAG;
