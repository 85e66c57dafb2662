/*
 * Shows a vector picture or a bitmap, and svg wins when both are given. A string goes to SvgMarkup
 * as it stands, while a number is resolved to an address and fetched by an effect that stores the
 * markup in state. Nothing is drawn until there is markup.
 */
import {memo, useEffect, useState} from 'react';
import {Image, StyleSheet, type ImageProps, type ImageStyle, type StyleProp} from 'react-native';
import {Log} from '@/foundation/core/log';
import {SvgMarkup} from './SvgMarkup';

const TAG = 'ZelvoImage';

/** Markup, or a reference to a file that the application carries. */
type SvgSource = string | number;

/**
 * Logs and answers undefined when the reference has no address or the file is empty; a rejected
 * fetch is left to the caller. The optional call copes with an Image that has no
 * resolveAssetSource.
 */
async function fetchAsset(reference: number): Promise<string | undefined> {
  const uri = Image.resolveAssetSource?.(reference)?.uri;
  if (!uri) {
    Log.error(TAG, `Svg uri not found for ${reference}`);
    return undefined;
  }
  const markup = await (await fetch(uri)).text();
  if (!markup) Log.error(TAG, `Empty svg for props.svg=${reference} uri=${uri}`);
  return markup || undefined;
}

function useMarkup(svg: SvgSource): string | undefined {
  // A string is there from the first render on. Setting a changed one during render makes React
  // start over at once, so the old picture is not painted again first.
  const [markup, setMarkup] = useState(typeof svg === 'string' ? svg : undefined);
  // Kept, so that it stays on the screen until a file that follows it has been read.
  if (typeof svg === 'string' && svg !== markup) setMarkup(svg);
  useEffect(() => {
    Log.info(TAG, 'Got svg prop of type:', typeof svg);
    if (typeof svg === 'string') return undefined;
    // The cleanup clears this when svg changes or the image goes, so a slow answer cannot replace
    // a newer picture.
    let current = true;
    const load = async () => {
      try {
        const fetched = await fetchAsset(svg);
        if (fetched && current) setMarkup(fetched);
      } catch (error) {
        Log.error(TAG, 'getAsset: failed to fetch asset', error);
      }
    };
    void load();
    return () => {
      current = false;
    };
  }, [svg]);
  return markup;
}

/**
 * Drops style values that are neither numbers nor strings, as SvgMarkup takes no others.
 */
const toLength = (value: unknown) =>
  typeof value === 'number' || typeof value === 'string' ? value : undefined;

function SvgImage({svg, style}: {svg: SvgSource; style: StyleProp<ImageStyle>}) {
  const markup = useMarkup(svg);
  const {width, height} = StyleSheet.flatten(style) ?? {};
  return markup ? <SvgMarkup markup={markup} width={toLength(width)} height={toLength(height)} /> : null;
}

export interface ZelvoImageProps extends Omit<ImageProps, 'source'> {
  svg?: SvgSource | undefined;
  source?: ImageProps['source'] | null | undefined;
}

/** A vector picture, of which only the size of the style counts, or a bitmap. */
const ZelvoImage = memo(function ZelvoImage({svg, source, ...props}: ZelvoImageProps) {
  if (svg) return <SvgImage svg={svg} style={props.style} />;
  if (source != null) return <Image {...props} resizeMethod="resize" source={source} />;
  Log.error(TAG, 'source or svg must be defined');
  return null;
});
ZelvoImage.displayName = 'ZelvoImage';

export default ZelvoImage;
