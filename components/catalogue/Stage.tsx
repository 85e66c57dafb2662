import {View} from 'react-native';
import {Icon, IconType} from '@/components/icons';
import {GradientFill, GradientFillDirection} from '@/components/images';
import {StylesUpdater, useStyles} from '@/components/styling';
import {TextType, ZelvoText} from '@/components/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {lookStyles} from './lookStyles';
import type {Samples} from './samples';

const {icon} = dimensions;
const posterIcons = [
  IconType.PlaceholderTV,
  IconType.PlaceholderVOD,
  IconType.Series,
  IconType.Stadium,
  IconType.Placeholder,
];

interface ButtonProps {
  label: string;
  type: IconType;
  background: string;
  color: string;
}

function Button({label, type, background, color}: ButtonProps) {
  const styles = useStyles(lookStyles);
  return (
    <View style={[styles.button, {backgroundColor: background}]}>
      <Icon type={type} size={icon.xsmall} color={color} />
      <ZelvoText textType={TextType.ButtonsSettings} style={{color}}>
        {label}
      </ZelvoText>
    </View>
  );
}

/** The look in use: a title with its actions and a row of tiles. */
export function Stage({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  const {backgroundGradient, button, settingsScreen, tags, tile} = StylesUpdater.baseColors;
  const {background, text} = button.primary;
  const focused = {background: background.focused, color: text.focused};
  const unfocused = {background: background.unfocused, color: text.unfocused};
  return (
    <View>
      <View style={styles.hero}>
        <GradientFill
          colors={[
            settingsScreen.headerBackground,
            tile.poster.placeholder.background,
            backgroundGradient.end,
          ]}
          direction={GradientFillDirection.DiagonalLeft}
        />
        <GradientFill colors={[backgroundGradient.end, 'transparent']} />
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
          <Button label={texts.play} type={IconType.Play} {...focused} />
          <Button label={texts.trailer} type={IconType.Trailer} {...unfocused} />
          <Button label={texts.watchList} type={IconType.WatchlistStroke} {...unfocused} />
        </View>
      </View>
      <View style={styles.section}>
        <View style={styles.line}>
          <ZelvoText textType={TextType.SwimlaneTitle} style={styles.heading}>
            {texts.row}
          </ZelvoText>
          <Icon type={IconType.ArrowRight} size={icon.xsmall} />
        </View>
        <View style={styles.tiles}>
          {texts.tiles.map((title, index) => (
            <View key={title} style={styles.tile}>
              <View style={[styles.poster, index === 0 && styles.focusedPoster]}>
                <Icon
                  type={posterIcons[index] ?? IconType.Placeholder}
                  size={icon.large}
                  color={tile.poster.placeholder.icon}
                />
                <View style={[styles.progress, {backgroundColor: styles.progressColor}]} />
              </View>
              <ZelvoText numberOfLines={1} textType={TextType.TileTitle} style={styles.text}>
                {title}
              </ZelvoText>
              <ZelvoText numberOfLines={1} textType={TextType.TileSubhead} style={styles.faded}>
                {texts.metadata}
              </ZelvoText>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}
