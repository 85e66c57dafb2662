import {useRef, type ReactNode} from 'react';
import {View} from 'react-native';
import {FocusParent, useArrowsListener} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import {useTimer} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {DetailsSeparator} from './DetailsSeparator';
import {FocusableDetails} from './FocusableDetails';
import {PanelActions} from './PanelActions';

const {playerMediaDetails, margins} = dimensions;
const sideways = [Direction.Left, Direction.Right];
const upAndDown = [Direction.Up, Direction.Down];
/** The release of the key that has taken the focus away still counts. */
const blurDelayMs = 100;

const styles = createStyles({
  panel: {flexDirection: 'row', pointerEvents: 'box-none'},
  column: {width: playerMediaDetails.width, paddingEnd: margins.xxLarge},
});

export interface MediaDetailsTemplateProps {
  /** What plays. */
  media: MediaObject;
  /** The item in view, when that is another. */
  focusedMedia?: MediaObject | undefined;
  handlers: DetailButtonsHandlers;
  overlayVisible: boolean;
  purchases: number;
  /** In place of the item's own buttons. */
  bingeButtons?: ReactNode;
  /** More items, beside the details. */
  strip?: ReactNode;
  /** An arrow on the details; `Right` is the next in the order of reading. */
  onScroll?: ((direction: Direction) => void) | undefined;
}

/** The details area of big screens: an item, its buttons, and perhaps a strip of others. */
export function MediaDetailsTemplate({
  media,
  focusedMedia = media,
  handlers,
  overlayVisible,
  purchases,
  bingeButtons,
  strip,
  onScroll,
}: MediaDetailsTemplateProps) {
  const areDetailsFocused = useRef(false);
  const {setTimer, clearTimer} = useTimer();
  const followFocus = (focused: boolean) => {
    clearTimer();
    if (focused) areDetailsFocused.current = true;
    else setTimer(() => (areDetailsFocused.current = false), blurDelayMs);
  };
  useArrowsListener(direction => areDetailsFocused.current && onScroll?.(direction), sideways, {
    active: overlayVisible,
  });

  return (
    <FocusParent
      debugName="MediaDetailsTemplate"
      enterStrategy="byPriority"
      focusPriority={strip ? 3 : 0}
      style={styles.panel}
    >
      <View style={styles.column}>
        <FocusParent focusPriority={1} trapFocus={!!strip} trapExitEdges={upAndDown}>
          <FocusableDetails
            media={focusedMedia}
            focusOnMount={!!strip && !bingeButtons}
            onPress={() => handlers.onShowDetails(focusedMedia)}
            onFocusStateChanged={followFocus}
          />
        </FocusParent>
        {bingeButtons ? (
          <>
            <DetailsSeparator />
            {bingeButtons}
          </>
        ) : (
          <PanelActions
            media={focusedMedia}
            isPlaying={focusedMedia.id === media.id}
            {...{handlers, purchases}}
          />
        )}
      </View>
      {strip}
    </FocusParent>
  );
}
MediaDetailsTemplate.displayName = 'MediaDetailsTemplate';
