/*
 * Turns a code into a CODE128 barcode with its text below, inside a white frame. encodeBars has
 * JsBarcode compute a string of ones and zeros without drawing anything, and Barcode turns that
 * string into a single SVG path. The drawing uses one unit per narrow line, and the surrounding
 * view sets its real size.
 */
import JsBarcode from 'jsbarcode';
import {useMemo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {SvgMarkup} from '@/components/kit/images/SvgMarkup';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {doNothing} from '@/foundation/core/functions';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

export const barcodeFormat = 'CODE128';
export const barcodeLineWidth = isBigScreen ? 4 : 2;
export const barcodeLineHeight = isBigScreen ? 200 : 115;
export const barcodeLineColor = 'black';
/** In lines, on both sides: without it a scanner does not find the code. */
const quietZone = 10;

export const barcodeStylesUpdater = new StylesUpdater(({barcode}) =>
  createStyles({
    frame: {
      alignSelf: 'center',
      alignItems: 'center',
      maxWidth: '100%',
      padding: dimensions.margins.small,
      borderWidth: 3,
      borderRadius: 20,
      borderColor: barcode.border,
      backgroundColor: 'white',
    },
    bars: {maxWidth: '100%', marginBottom: dimensions.margins.xsmall},
  }),
);

/** "1" for a bar, "0" for a gap; empty for a code that has no bars. */
export function encodeBars(code: string): string {
  // JsBarcode accepts a plain object as its target and leaves the encodings on it, so no canvas or
  // DOM element is needed.
  const drawing: {encodings?: {data: string}[]} = {};
  // With a valid callback of its own, JsBarcode reports a code it cannot encode through that
  // callback instead of throwing. No encodings are set then, and the result is an empty string.
  JsBarcode(drawing, code, {format: barcodeFormat, valid: doNothing});
  return drawing.encodings?.map(({data}) => data).join('') ?? '';
}

export interface BarcodeProps {
  code: string;
  lineHeight?: number | undefined;
  lineWidth?: number | undefined;
  lineColor?: string | undefined;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Where it has too little room it gets narrower, and is never cut off. */
export function Barcode({
  code,
  lineHeight = barcodeLineHeight,
  lineWidth = barcodeLineWidth,
  lineColor = barcodeLineColor,
  containerStyle,
}: BarcodeProps) {
  const styles = useStyles(barcodeStylesUpdater);
  const bars = useMemo(() => encodeBars(code), [code]);
  // Each run of ones becomes one rectangle of height 1: "1101" gives M0 0h2v1h-2z and M3
  // 0h1v1h-1z. Drawing whole runs leaves no seams between neighbouring lines.
  const path = [...bars.matchAll(/1+/g)]
    .map(({index, 0: {length}}) => `M${index} 0h${length}v1h-${length}z`)
    .join('');
  const width = bars.length + 2 * quietZone;
  // The view box starts at minus the quiet zone, so bar 0 keeps its blank margin. Turning off the
  // aspect ratio lets the unit height stretch to lineHeight and the width shrink independently;
  // bars keep their relative widths.
  const markup = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${-quietZone} 0 ${width} 1" preserveAspectRatio="none"><path fill="${lineColor}" d="${path}"/></svg>`;
  return (
    <View style={[styles.frame, containerStyle]} testID="barcode">
      <View style={[styles.bars, {width: width * lineWidth}]}>
        <SvgMarkup markup={markup} width="100%" height={lineHeight} />
      </View>
      <ZelvoText textType={TextType.Body} style={{color: lineColor}}>
        {code}
      </ZelvoText>
    </View>
  );
}
