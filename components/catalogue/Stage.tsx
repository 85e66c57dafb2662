import {StyleSheet, View} from 'react-native';
import {ZelvoButton} from '@/components/buttons';
import {Icon, IconType} from '@/components/icons';
import {GradientFill, GradientFillDirection, ZelvoImage} from '@/components/images';
import {StylesUpdater, transparent, useStyles} from '@/components/styling';
import {TextType, ZelvoText} from '@/components/text';
import {useRtl} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {lookStyles} from './lookStyles';
import {heroPicture, tilePictures} from './pictures';
import type {Samples} from './samples';

const heroSource = {uri: `data:image/svg+xml,${encodeURIComponent(heroPicture)}`};

function Hero({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  const isRtl = useRtl();
  const {backgroundGradient, tags} = StylesUpdater.baseColors;
  const shade = [1, 0.7, 0, 0].map(opacity => transparent(backgroundGradient.end, opacity));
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
        <View style={[styles.tag, {backgroundColor: tags.liveBroadcast.now.background}]}>
          <ZelvoText upperCase textType={TextType.PosterTag} style={{color: tags.liveBroadcast.now.text}}>
            {texts.live}
          </ZelvoText>
        </View>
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

function Tile({title, metadata, index}: {title: string; metadata: string; index: number}) {
  const styles = useStyles(lookStyles);
  return (
    <View style={styles.tile}>
      <View style={index === 0 ? styles.focusFrame : styles.noFrame}>
        <View style={styles.poster}>
          <ZelvoImage svg={tilePictures[index % tilePictures.length]} style={dimensions.tile.poster} />
          <View style={styles.progressTrack}>
            <View style={[styles.progress, {width: `${75 - 15 * index}%`}]} />
          </View>
        </View>
      </View>
      <View style={styles.tileTexts}>
        <ZelvoText numberOfLines={1} textType={TextType.TileTitle} style={styles.text}>
          {title}
        </ZelvoText>
        <ZelvoText numberOfLines={1} textType={TextType.TileSubhead} style={styles.faded}>
          {metadata}
        </ZelvoText>
      </View>
    </View>
  );
}

/** The look in use: a title with its actions and a row of tiles, the first one focused. */
export function Stage({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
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
          {texts.tiles.map(({title, metadata}, index) => (
            <Tile key={title} title={title} metadata={metadata} index={index} />
          ))}
        </View>
      </View>
    </View>
  );
}
