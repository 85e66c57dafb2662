/*
 * Draws one reel as a stack of layers: the still picture at the bottom, the video over it, and on
 * top a pressable area that also carries the overlay of the paused state. The item decides nothing
 * about playback: paused and ready come in as props, and a press goes out through onPress. The
 * video is mounted only while the screen has the focus, and the picture stays beneath it
 * throughout.
 */
import {memo} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/palette';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Video} from '@/components/player/views/Video';
import {formatDuration} from '@/foundation/dates';
import {PictureMode, PictureType} from '@/foundation/domain';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isAndroid, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {mw} from '@/mw/mw';
import {useKeepAwake} from '@/platform/keepAwake';
import {getReelPlayerViewId, reelHeaderDimensions, reelOverlayMargin} from './reelLayout';

/**
 * Width divided by height.
 */
const portrait = 9 / 16;
/**
 * The disc's size goes into its width, its height and, halved, its radius, so the three must stay
 * tied to one number for it to be round.
 */
const [discSize, glyphSize] = isPhone ? [80, 25] : [120, 35];
const veil = `rgba(0, 0, 0, ${dimensions.opacity.high})`;

const styles = createStyles({
  item: {width: '100%', alignItems: 'center', overflow: 'hidden'},
  video: {...StyleSheet.absoluteFill, backgroundColor: 'transparent'},
  unseen: {opacity: 0},
  veil: {...StyleSheet.absoluteFill, backgroundColor: veil, alignItems: 'center', justifyContent: 'center'},
  texts: {position: 'absolute', ...reelOverlayMargin, justifyContent: 'space-between'},
  header: {
    height: reelHeaderDimensions.height,
    marginHorizontal: reelHeaderDimensions.actionWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: {color: constColors.white},
  disc: {
    width: discSize,
    height: discSize,
    borderRadius: discSize / 2,
    backgroundColor: veil,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/**
 * A component of its own so that the hook for staying awake lives exactly as long as the video
 * view: when the screen loses the focus, both are unmounted together.
 */
function ReelPlayerView({index, isSeen}: {index: number; isSeen: boolean}) {
  useKeepAwake();
  // The view id is derived from the index, so two mounted items must not share an index. An unseen
  // view is transparent but keeps its place and stays mounted.
  return (
    <Video
      viewId={getReelPlayerViewId(index)}
      debugName="Reel"
      style={[styles.video, !isSeen && styles.unseen]}
    />
  );
}

/**
 * Covers the whole item with a veil, and sets the title at the top and the duration and name at
 * the bottom. A reel without a duration is shown with that of 0.
 */
const PausedOverlay = ({reel, title}: {reel: ReelObject; title: string}) => (
  <View style={styles.veil} testID="reel_paused">
    <View style={styles.disc}>
      <Icon type={IconType.PlaySolid} size={glyphSize} color={constColors.white} />
    </View>
    <View style={styles.texts}>
      <View style={styles.header}>
        <ZelvoText textType={TextType.Headline} numberOfLines={1} style={styles.text}>
          {title}
        </ZelvoText>
      </View>
      <View>
        <ZelvoText textType={TextType.Callout} style={styles.text}>
          {formatDuration(reel.metadata.duration ?? 0, {formatSeconds: true})}
        </ZelvoText>
        <ZelvoText textType={TextType.Headline} numberOfLines={isPhone ? 3 : 2} style={styles.text}>
          {reel.name}
        </ZelvoText>
      </View>
    </View>
  </View>
);

interface Props {
  reel: ReelObject;
  index: number;
  height: number;
  title: string;
  isPaused: boolean;
  /**
   * Matters only on Android, where the video stays transparent until this is true and the picture
   * shows through. Elsewhere the video is visible from the start.
   */
  isReady: boolean;
  onPress: () => void;
}

/**
 * The memo compares props one by one, so it spares a render only if the parent passes the same
 * onPress and the same reel object again.
 */
export const ReelItem = memo(function ReelItem({
  reel,
  index,
  height,
  title,
  isPaused,
  isReady,
  onPress,
}: Props) {
  const {isScreenBlurred} = useIsScreenFocused();
  // The width follows from the height: 1600 gives 900, and 1000 gives 562.5, rounded to 563.
  // Picture request, picture and frame all use the rounded value.
  const width = Math.round(height * portrait);
  // Where there is no address, the picture is left out and the video is drawn alone.
  const uri = mw.catalog.getPictureUrl(reel, PictureType.Tile, width, height, PictureMode.FIT);
  // The pressable area lies last and fills the item, so it takes presses beside the picture as
  // well as on it. It is kept out of the tab order.
  return (
    <View style={[styles.item, {height}]} testID={`reel_${index}`}>
      <View style={{width, height}}>
        {uri ? <ZelvoImage source={{uri}} resizeMode="contain" style={{width, height}} /> : null}
        {/* On Android a view without a picture is black. */}
        {!isScreenBlurred && <ReelPlayerView index={index} isSeen={isReady || !isAndroid} />}
      </View>
      <Pressable tabIndex={-1} style={StyleSheet.absoluteFill} onPress={onPress}>
        {isPaused && <PausedOverlay {...{reel, title}} />}
      </Pressable>
    </View>
  );
});
