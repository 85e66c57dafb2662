/*
 * Places the channel column over the video between a top and a bottom margin, and moves it far off
 * the screen edge instead of unmounting it when it hides. Showing and hiding is left to the
 * parent: `visible` drives the offset, the first mount, the blocking of updates and whether
 * scrolling is reported.
 */
import {View} from 'react-native';
import {FAR_FAR_AWAY} from '@/components/kit/layout/ResourceSavingScene';
import {createStyles} from '@/components/kit/styling';
import {ChannelIconType} from '@/components/kit/tiles';
import {useChannelsListInset} from '@/components/zapper/overlay/channelsListGeometry';
import {UpdateBlocker} from '@/components/kit/conditional/UpdateBlocker';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {VerticalChannelsListPiccolo} from './VerticalChannelsListPiccolo';

/**
 * Shared by the style and the height below, so that the strip ends exactly `bottom` above the
 * screen's edge.
 */
const {xxLarge: top, xxxLarge: bottom} = dimensions.margins;
const styles = createStyles({strip: {position: 'absolute', top, zIndex: 1}});

interface Props {
  channels: readonly ChannelObject[];
  /** The id of the playing channel. */
  selectedChannel?: string | undefined;
  visible?: boolean | undefined;
  onPressChannelIcon: (channel: ChannelObject) => unknown;
  onScroll?: (() => void) | undefined;
}

/** The strip of channels over the video. Hidden, it waits out of sight with its size and its place in the list. */
export function ZapOverlay({
  channels,
  selectedChannel,
  visible = false,
  onPressChannelIcon,
  onScroll,
}: Props) {
  const inset = useChannelsListInset();
  const {size} = useScreenInfo();
  // A screen 800 high with margins of 24 and 32 gives a strip of 744. The height does not depend
  // on `visible`, so the list inside is not measured anew when the strip appears.
  return (
    <View
      style={[styles.strip, {height: size.height - top - bottom, start: visible ? inset : -FAR_FAR_AWAY}]}
    >
      <DeferredMount until={visible}>
        <UpdateBlocker updatesBlocked={!visible}>
          <VerticalChannelsListPiccolo
            {...{channels, visible, onScroll}}
            selectedChannelId={selectedChannel}
            showChannelNumber
            iconType={ChannelIconType.Primary}
            onPress={onPressChannelIcon}
          />
        </UpdateBlocker>
      </DeferredMount>
    </View>
  );
}
