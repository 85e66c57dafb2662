/*
 * Shows media tiles in their kinds and options, then the tags, channel icons, numbers and shadows
 * they are built from. Tiles makes the sample media once per set of texts and reuses the same
 * objects across the grids and the edge sample. Most of the lists walk an object of the kit or of
 * the samples, so a new kind, tag, position or icon size appears by itself. FocusedTile is also
 * used by the stage.
 */
import {useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {BlurView, ListShadow, ListShadowPosition, ZelvoImage} from '@/components/kit/images';
import {ProgressBar} from '@/components/kit/media';
import {useStyles} from '@/components/kit/styling';
import {
  ChannelIcon,
  ChannelIconSizeType,
  ChannelIconType,
  ChannelNumber,
  MediaTile,
  MediaTileType,
  StaticFocusFrame,
  StaticTile,
  TagPosition,
  Tags,
  ZelvoTag,
} from '@/components/kit/tiles';
import {doNothing} from '@/foundation/core/functions';
import {isBigScreen} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {lookStyles} from './lookStyles';
import {channels, createMedia} from './mediaSamples';
import {Sample} from './Sample';
import type {Samples} from './samples';

/**
 * Runs from black to clear and serves both edge shadows; each is told its edge by its direction.
 */
const shade = ['#000', 'transparent'];

/** As rows show their focus: by a frame of their own over the tile. */
export function FocusedTile({media}: {media: MediaObject}) {
  const {overTile} = useStyles(lookStyles);
  // The frame comes after the tile so that it paints over it. It is drawn on every screen, while
  // the tile's own focused look is asked for on big screens alone.
  return (
    <View>
      <MediaTile staticallyFocused={isBigScreen} media={media} />
      <View style={overTile}>
        <StaticFocusFrame />
      </View>
    </View>
  );
}

/** One tile of each kind of media, then what tiles are made of. */
export function Tiles({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  // The tiles below receive objects from this one result, so a render that leaves the texts alone
  // hands them the same media.
  const media = useMemo(() => createMedia(texts), [texts]);
  // Object.entries covers the whole sample media, so onNow appears twice in the first grid:
  // framed, then plain. The tiles after the channels show one option or more at a time, such as
  // selected, blocked or checked. Among the tags, PcRating gets the text 16+, but the tag is
  // spread last, so a customText of its own would win. The numbers 7 and 1204 show a channel
  // number at one digit and at four. A film without pictures gives the edge sample an undefined
  // uri instead of an exception.
  return (
    <>
      <View style={styles.tileGrid}>
        <FocusedTile media={media.onNow} />
        {Object.entries(media).map(([kind, item]) => (
          <MediaTile key={kind} media={item} />
        ))}
        {channels.map(channel => (
          <MediaTile key={channel.id} media={channel} />
        ))}
        <MediaTile media={media.episode} tileType={MediaTileType.Episode} selected />
        <MediaTile media={media.film} config={{isBlocked: true}} />
        <MediaTile media={media.film} checkboxVisible checkboxChecked onCheckboxToggle={doNothing} />
        <MediaTile media={media.series} additionalTags={[Tags.newRecording]} posterMaskVisible />
        <StaticTile label={texts.row} />
        <StaticTile empty />
      </View>
      <View style={styles.tileGrid}>
        {[media.film, media.series, media.onNow, media.withoutPicture].map(item => (
          <MediaTile key={item.id} vertical media={item} />
        ))}
        <StaticTile vertical label={texts.row} />
      </View>
      {Object.values(TagPosition).map(position => (
        <Sample key={position} name={position}>
          <View style={styles.states}>
            {Object.values(Tags).map(tag => (
              <ZelvoTag
                key={tag.type}
                tag={{customText: tag.type === 'PcRating' ? '16+' : undefined, ...tag}}
                position={position}
              />
            ))}
          </View>
        </Sample>
      ))}
      <Sample name="channels">
        <View style={styles.states}>
          {Object.values(ChannelIconSizeType).map(size => (
            <ChannelIcon key={size} channelId="channel-0" size={size} type={ChannelIconType.Primary} />
          ))}
          {channels.map(({id}) => (
            <ChannelIcon
              key={id}
              isSelected
              channelId={id}
              size={ChannelIconSizeType.L}
              type={ChannelIconType.Primary}
            />
          ))}
          <ChannelIcon channelId="channel-1" size={ChannelIconSizeType.L} type={ChannelIconType.Secondary} />
          <ChannelNumber channel={{lcn: 7}} />
          <ChannelNumber channel={{lcn: 1204}} />
        </View>
      </Sample>
      <Sample name="edges">
        <View style={styles.edges}>
          <ZelvoImage source={{uri: media.film.pictures[0]?.url}} style={StyleSheet.absoluteFill} />
          <ListShadow direction={ListShadowPosition.Top} colors={shade} style={styles.top} />
          <ListShadow direction={ListShadowPosition.Bottom} colors={shade} style={styles.bottom} />
          <BlurView style={styles.blurred}>
            <ProgressBar progress={0.6} />
          </BlurView>
        </View>
      </Sample>
    </>
  );
}
