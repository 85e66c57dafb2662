/*
 * Shows an icon by its type and chooses among four ways to draw it. A finished drawing wins, then
 * come the animated cast symbol and the download ring, and whatever is left is a glyph of the
 * font. Colour, shadow and mirroring reach only the glyph.
 */
import {memo, useMemo} from 'react';
import {View} from 'react-native';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import ZelvoImage from '@/components/kit/images/ZelvoImage';
import {createStyles} from '@/components/kit/styling/createStyles';
import {StylesUpdater} from '@/components/kit/styling/StylesUpdater';
import {useStyles} from '@/components/kit/styling/useStyles';
import {useRtl} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChromecastConnectingIcon} from './ChromecastConnectingIcon';
import {drawings} from './drawings';
import {GlyphIcon, hasIcon} from './GlyphIcon';
import {directionIcons, IconType} from './IconType';

// Runs on import, so a type without a glyph fails at once and not when first shown. It covers the
// types with drawings too: they also need a glyph of that name.
for (const name of Object.values(IconType)) {
  if (!hasIcon(name)) throw new Error(`Icon named ${name} does not exist`);
}

const DownloadingIcon = loadOnDemand(async () => (await import('./DownloadingIcon')).DownloadingIcon);

const shadowSize = dimensions.shadows.small;
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    iconColor: defaultColors.icon,
    iconShadow: {
      textShadowColor: defaultColors.iconShadow,
      textShadowOffset: {width: 0, height: 0},
      textShadowRadius: shadowSize,
      textAlign: 'center',
      paddingTop: shadowSize,
    },
  }),
);
const {mirrored} = createStyles({mirrored: {transform: [{scaleX: -1}]}});

export interface IconProps {
  type: IconType;
  size?: number;
  /** Only for the icons without colours of their own. */
  color?: string | undefined;
  shadow?: boolean;
  /** Icons that show a direction are otherwise mirrored in right-to-left layouts. */
  ignoreRtl?: boolean;
}

function Glyph({type, size, color, shadow, ignoreRtl}: IconProps & {size: number}) {
  const isRtl = useRtl();
  const {iconColor, iconShadow} = useStyles(stylesUpdater);
  const style = useMemo(() => {
    // Room for the shadow on both sides: with a shadow size of 2, an icon of 24 gets a side of 28.
    const side = size + 2 * shadowSize;
    return [
      shadow && {width: side, height: side, minHeight: side},
      shadow && iconShadow,
      !ignoreRtl && isRtl && directionIcons.has(type) && mirrored,
    ];
  }, [type, size, shadow, iconShadow, ignoreRtl, isRtl]);
  // The glyph is one smaller than its box. The lower bound matters for the default size 0, which
  // would otherwise give -1.
  return (
    <GlyphIcon
      name={type}
      size={Math.max(size - 1, 0)}
      color={color ?? iconColor}
      style={style}
      testID={`icon_${type}`}
    />
  );
}

/** A pictogram in a square box. */
export const Icon = memo(function Icon({type, size = 0, ...props}: IconProps) {
  const box = useMemo(() => ({width: size, height: size}), [size]);
  // An entry in the table takes precedence, so adding one for a type turns off its glyph, and with
  // it the colour given by the caller.
  const drawing = drawings[type];
  if (drawing) return <ZelvoImage svg={drawing} style={box} />;
  if (type === IconType.CastConnecting) return <ChromecastConnectingIcon style={box} />;
  return (
    <View style={box}>
      {type === IconType.Downloading ? (
        <DownloadingIcon width={size} height={size} />
      ) : (
        <Glyph type={type} size={size} {...props} />
      )}
    </View>
  );
});
Icon.displayName = 'Icon';
