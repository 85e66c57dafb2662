/*
 * Draws the tile's picture as one SVG the size of the focus frame: a placeholder colour, the
 * picture over it if there is an address, and the ring. In a mask white keeps and black cuts, so
 * the black circle takes the same notch out of all three.
 */
import Svg, {Circle, Defs, Image, Mask, Rect} from 'react-native-svg';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {focusFrameHeight, focusFrameWidth} from '@/components/kit/tiles/focusFrame';
import {borderPadding, borderRadius, borderWidth, posterSize} from '@/components/kit/tiles/tileDimensions';
import {useRtl} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {closeIconRadius, hasCloseButton} from './ctaGeometry';

/**
 * The masks depend only on constants and the reading direction, so each poster defines the same
 * shapes under these ids.
 */
const posterMask = 'CtaTileposterMask';
const frameMask = 'CtaTilefocusFrameMask';
const frameSize = {width: focusFrameWidth, height: focusFrameHeight};
/**
 * Taken from the widths but used for `y` too: the picture is centred only if the frame exceeds it
 * equally in height.
 */
const inset = (focusFrameWidth - posterSize.width) / 2;
const poster = {x: inset, y: inset, ...posterSize};
/**
 * A stroke lies half on each side of its edge. With a border of 4 the ring's rectangle starts at 2
 * and is 4 narrower than the frame, so the stroke just fits inside.
 */
const halfBorder = borderWidth / 2;

const stylesUpdater = new StylesUpdater(({tile}) => ({
  ring: tile.background.selected,
  placeholder: tile.poster.placeholder.background,
}));

/** The picture and its focus ring, both with a notch where the close button sits. */
export function CtaPoster({url, hasRing}: {url: string | undefined; hasRing: boolean}) {
  const colors = useStyles(stylesUpdater);
  // Matches the centre of the close button. On a big screen with a border of 4 the button starts
  // at (4 - 68) / 2 = -32, and its centre is at -32 + 34 = 2, half the border.
  const fromCorner = isBigScreen ? Math.floor(halfBorder) : 0;
  const cx = useRtl() ? fromCorner : focusFrameWidth - fromCorner;
  const notch = hasCloseButton && (
    <Circle cx={cx} cy={fromCorner} r={closeIconRadius + borderPadding} fill="black" />
  );

  return (
    <Svg {...frameSize}>
      <Defs>
        <Mask id={posterMask}>
          <Rect {...poster} rx={borderRadius} fill="white" />
          {notch}
        </Mask>
        <Mask id={frameMask}>
          <Rect {...frameSize} fill="white" />
          {notch}
        </Mask>
      </Defs>
      <Rect {...poster} fill={colors.placeholder} mask={`url(#${posterMask})`} />
      {!!url && (
        <Image {...poster} href={url} preserveAspectRatio="xMinYMin slice" mask={`url(#${posterMask})`} />
      )}
      {hasRing && (
        <Rect
          x={halfBorder}
          y={halfBorder}
          width={focusFrameWidth - borderWidth}
          height={focusFrameHeight - borderWidth}
          rx={borderRadius + borderPadding}
          fill="none"
          stroke={colors.ring}
          strokeWidth={borderWidth}
          mask={`url(#${frameMask})`}
        />
      )}
    </Svg>
  );
}
