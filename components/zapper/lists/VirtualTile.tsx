/*
 * Draws a virtual channel as a row with the styles and heights of an event tile, so that it lines
 * up with such rows. The body is measured first, and its width then goes into the request for the
 * banner. If the answer has a URL the image is shown, otherwise a line of text. A press looks the
 * channel up by its id and hands it to the caller.
 */
import {View, type ViewProps} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {ZelvoImage} from '@/components/kit/images';
import {useChannelAvailability} from '@/components/kit/mwHooks/useChannelAvailability';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useViewSize} from '@/foundation/hooks';
import {prepareChannelData} from '@/foundation/media';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {useEventTileSize} from './eventTileSize';
import {eventTileStylesUpdater} from './eventTileStyles';

interface Props {
  channelId: string;
  isSelected?: boolean | undefined;
  /**
   * Gets the channel object and not the id, together with the EPG as the place the press came
   * from.
   */
  onPress?: ((channel: ChannelObject, contentLocation: ContentLocation) => void) | undefined;
  onLayout?: ViewProps['onLayout'];
}

/** The row of a virtual channel: its banner, or what it says of itself. */
export function VirtualTile({channelId, isSelected, onPress, onLayout}: Props) {
  const styles = useStyles(eventTileStylesUpdater);
  const {tileHeight, totalHeight} = useEventTileSize();
  // The banner image is drawn with the height of a small tile, inside a body that keeps the
  // default height.
  const {tileHeight: bannerHeight} = useEventTileSize('small');
  // Measured on the body itself, which is what remains beside the favourite slot and the logo box.
  const [{width}, onBodyLayout] = useViewSize();
  // Only dims the content of the body; the row can still be pressed when the channel is
  // unavailable.
  const isAvailable = useChannelAvailability(channelId);
  // The width is 0 before the first layout, so no banner is prepared then and the text line is
  // empty for that pass. Without a URL the description is shown, or the name if the description is
  // missing or empty.
  const banner =
    width > 0
      ? prepareChannelData(channelId, PictureType.VirtualChannelBanner, width, tileHeight, PictureMode.FIT)
      : undefined;
  // The channel is looked up at the press, so the row needs only an id to render; an id the
  // catalog does not know makes the press do nothing.
  const press = () => {
    const channel = mw.catalog.getChannelById(channelId);
    if (channel) onPress?.(channel, ContentLocation.EPG);
  };
  // The favourite slot is empty but keeps its place, so the boxes start where they do in event
  // tiles. The one-channel UI drops the logo box entirely, and the body gains its width.
  return (
    <Interactive
      onPress={press}
      onLayout={onLayout}
      style={[styles.tile, {height: totalHeight}]}
      testID="virtual_channel_tile"
    >
      <View style={styles.row}>
        <View style={styles.favorite} />
        {!mw.configuration.oneChannelUIEnabled && (
          <View
            style={[styles.timeBox, {width: tileHeight, height: tileHeight}, isSelected && styles.selected]}
          >
            <ChannelIcon
              channelId={channelId}
              type={ChannelIconType.Secondary}
              size={ChannelIconSizeType.M}
              isSelected={isSelected}
            />
          </View>
        )}
        <View
          onLayout={onBodyLayout}
          style={[styles.body, {height: tileHeight}, isSelected && styles.selected]}
        >
          <View style={[styles.content, !isAvailable && styles.unavailable]}>
            {banner?.url ? (
              <ZelvoImage
                source={{uri: banner.url}}
                resizeMode="contain"
                style={{width: '100%', height: bannerHeight}}
              />
            ) : (
              <ZelvoText
                textType={TextType.Title1}
                numberOfLines={1}
                style={styles.title}
                testID="virtual_channel_tile_title"
              >
                {banner?.description || banner?.name}
              </ZelvoText>
            )}
          </View>
        </View>
      </View>
    </Interactive>
  );
}
