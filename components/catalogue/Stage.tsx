/*
 * Shows the look as a real screen would use it, with a hero area above a row of tiles. Stage makes
 * the sample media from the texts and passes the texts to Hero, which layers a picture, two
 * gradients, words and buttons. Focus is painted on through props and a frame, so the picture is
 * the same whatever holds the real focus. The focused tile comes from Tiles, which keeps its look
 * equal to the one in the grid.
 */
import {useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {GradientFill, GradientFillDirection, ZelvoImage} from '@/components/kit/images';
import {StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaTile, TagPosition, Tags, ZelvoTag} from '@/components/kit/tiles';
import {useRtl} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {lookStyles} from './lookStyles';
import {createMedia} from './mediaSamples';
import {heroPicture} from './pictures';
import type {Samples} from './samples';
import {FocusedTile} from './Tiles';

/**
 * The picture is SVG source, so it must be encoded: a bare # in a colour would end the data
 * address and start a fragment. Made once at load, as it depends on no props.
 */
const heroSource = {uri: `data:image/svg+xml,${encodeURIComponent(heroPicture)}`};

function Hero({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  const isRtl = useRtl();
  const {backgroundGradient} = StylesUpdater.baseColors;
  // Four colours made from the gradient's end colour, at opacities 1, 0.7, 0 and 0. The two zeros
  // leave the last stretch clear, so the picture shows there without shade. Both gradients below
  // use them, one horizontally and one in the default direction.
  const shade = [1, 0.7, 0, 0].map(opacity => transparent(backgroundGradient.end, opacity));
  // Later siblings paint over earlier ones, so the order must stay picture, gradients, words. From
  // right to left just the picture is mirrored; the rest is left to the layout. The first button
  // is fixed as focused and the other two as not.
  return (
    <View style={styles.hero}>
      <ZelvoImage
        source={heroSource}
        resizeMode="cover"
        style={[StyleSheet.absoluteFill, isRtl && styles.mirrored]}
      />
      <GradientFill colors={shade} direction={GradientFillDirection.Horizontal} />
      <GradientFill colors={shade} />
      <ZelvoText textType={TextType.HeroBannerTitle} style={styles.text}>
        {texts.title}
      </ZelvoText>
      <View style={styles.line}>
        <ZelvoTag tag={Tags.liveBroadcastNow} position={TagPosition.Details} />
        <ZelvoText textType={TextType.Callout} style={styles.text}>
          {texts.metadata}
        </ZelvoText>
      </View>
      <ZelvoText numberOfLines={3} textType={TextType.Description} style={styles.heroText}>
        {texts.synopsis}
      </ZelvoText>
      <View style={styles.buttons}>
        <ZelvoButton staticallyFocused text={texts.play} icon={{type: IconType.Play}} />
        <ZelvoButton staticallyFocused={false} text={texts.trailer} icon={{type: IconType.Trailer}} />
        <ZelvoButton
          staticallyFocused={false}
          text={texts.watchList}
          icon={{type: IconType.WatchlistStroke}}
        />
      </View>
    </View>
  );
}

/** The look in use: a title with its actions and a row of tiles, the first one focused. */
export function Stage({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  // Remembered per set of texts, so the tiles keep the same media objects between renders.
  const {onNow, live, film, restartable, episode, upcoming} = useMemo(() => createMedia(texts), [texts]);
  // The order of the row after the focused tile; onNow is left out because FocusedTile draws it.
  const others = [live, film, restartable, episode, upcoming];
  return (
    <View>
      <Hero texts={texts} />
      <View style={styles.row}>
        <View style={styles.line}>
          <ZelvoText textType={TextType.SwimlaneTitle} style={styles.heading}>
            {texts.row}
          </ZelvoText>
          <Icon type={IconType.ArrowRight} size={dimensions.icon.xsmall} />
        </View>
        <View style={styles.tiles}>
          <FocusedTile media={onNow} />
          {others.map(item => (
            <MediaTile key={item.id} media={item} />
          ))}
        </View>
      </View>
    </View>
  );
}
