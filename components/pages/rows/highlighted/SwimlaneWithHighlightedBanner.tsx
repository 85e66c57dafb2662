/*
 * Lays out, from the start edge, an optional leading picture, one large tile and a clipped window
 * with a swimlane of small tiles. The swimlane owns the scrolling and the focus index; on each
 * focus it names the media, which goes into the highlighted state and from there into the large
 * tile. Before any focus, the first tile to mount fills that state. The parts are placed
 * absolutely, each start being computed from the widths before it, so a change of one width has to
 * go through the same sums.
 */
import {useCallback, useMemo, useState} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import type {CreateAnimatedTile} from '@/components/kit/swimlanes';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import {MediaPicture} from '@/components/kit/tiles';
import {returnFalse, returnNull} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ComponentRowProps} from '../RowProps';
import {useMediaRowContent} from '../useRowContent';
import {useSwimlaneRow} from '../useSwimlaneRow';
import {HighlightedBannerPlaceholder, HighlightedBannerTile} from './HighlightedBannerTile';
import {
  cornerRadius,
  focusedTileWidth,
  frameSpace,
  swimlaneItemHeight,
  swimlaneItemWidth,
  tileHeight,
} from './highlightedRowSizes';

const {margins} = dimensions;

/**
 * The window hides its overflow, which is what cuts off the tiles that the large one stands for.
 */
const styles = createStyles({
  placed: {position: 'absolute'},
  leading: {position: 'absolute', height: tileHeight, borderRadius: cornerRadius, overflow: 'hidden'},
  window: {position: 'absolute', end: 0, height: swimlaneItemHeight, overflow: 'hidden'},
});

const renderPlaceholder = (_row: number, focused: boolean) => (
  <HighlightedBannerPlaceholder staticallyFocused={focused} />
);

/** A picture without a size is left out. */
function findLeadingImage({settings}: Component) {
  const {url, width = 0, height = 0} = settings?.images?.find(({type}) => type === 'leading-image') ?? {};
  // Scales the picture to the height of the tiles and keeps its proportions: at 400 by 200 and a
  // tileHeight of 300, the width becomes 400 * 300 / 200 = 600. The check of the height also
  // prevents a division by zero.
  return url && width > 0 && height > 0
    ? {source: {uri: url}, width: (width * tileHeight) / height}
    : undefined;
}

interface Props extends ComponentRowProps {
  onFirstTileMount?: ((media: MediaObject) => void) | undefined;
}

/** A row of portrait tiles whose focused item is shown large at its start. */
export const SwimlaneWithHighlightedBanner = (props: Props) => {
  const {component, layout, focused = false, onElementFocus, onFirstTileMount} = props;
  const {title: contentLocation} = component;
  const showTileName = component.settings?.showName;
  // Undefined until a tile mounts or gets the focus; the large tile is blank until then.
  const [highlighted, setHighlighted] = useState<MediaObject | undefined>(undefined);
  // The insets are taken out of what the swimlane receives, because the positions below already
  // include them and they would count twice. Resetting the focus answers false: it has not moved.
  const {insets, ...row} = useSwimlaneRow(props, {resetFocus: returnFalse});
  const content = useMediaRowContent(component);
  const leading = useMemo(() => findLeadingImage(component), [component]);
  // The small tiles never get the highlighted flag, so they keep their width and draw no frame
  // when focused.
  const createTile = useCallback<CreateAnimatedTile<MediaObject>>(
    ({data, onMount}, {refHandler}) =>
      isFocused => (
        <HighlightedBannerTile
          {...{data, onMount, showTileName, contentLocation}}
          ref={refHandler}
          staticallyFocused={isFocused}
        />
      ),
    [showTileName, contentLocation],
  );

  const top = (layout?.top ?? 0) + insets.top;
  const start = (layout?.left ?? 0) + insets.left;
  // With a start of 100, a leading picture 600 wide and a large margin of 20, the large tile
  // begins at 100 + 600 + 40 = 740. Without the picture it begins at 100.
  const highlightStart = start + (leading ? leading.width + 2 * margins.large : 0);
  // The window starts here, right after the large tile and the room for its frame on both sides:
  // 740 + 500 + 2 * 10 = 1260 for a focused width of 500 and a frameSpace of 10.
  const highlightEnd = highlightStart + focusedTileWidth + 2 * frameSpace;
  return (
    <>
      {/* The focused tile, and those before it, lie outside of this window: the large one stands for them. */}
      <View style={[styles.window, {top, start: highlightEnd}]}>
        <AnimatedSwimlane<MediaObject>
          {...row}
          {...content}
          style={undefined}
          positionLeftOffset={2 * (margins.large - frameSpace) - swimlaneItemWidth}
          itemWidth={swimlaneItemWidth}
          itemHeight={swimlaneItemHeight}
          headerPlaceholder={returnNull}
          createTile={createTile}
          placeholderComponent={renderPlaceholder}
          notifyFirstTileMountForEveryRow
          onTileFocus={(index, ownRow, media, areActionsShown) => {
            // This handler replaces the one spread in from row, so it must call it, or the stack
            // would miss the focus change.
            row.onTileFocus(index, ownRow, media, areActionsShown);
            if (media) setHighlighted(media);
          }}
          onHeaderTileFocus={index => onElementFocus?.(index, false)}
          onFirstTileMount={media => {
            // The first tile is drawn again when the focus comes near it from afar.
            setHighlighted(shown => (focused && shown) || media);
            // The caller hears of the mount even when the large tile keeps the item it already
            // shows.
            onFirstTileMount?.(media);
          }}
        />
      </View>
      {leading && (
        <View
          style={[
            styles.leading,
            {top: top + margins.large + frameSpace, start: start + frameSpace, width: leading.width},
          ]}
        >
          <MediaPicture source={leading.source} />
        </View>
      )}
      <View style={[styles.placed, {top, start: highlightStart}]}>
        <HighlightedBannerTile
          highlighted
          {...{showTileName, contentLocation}}
          data={highlighted}
          staticallyFocused={focused}
        />
      </View>
    </>
  );
};
