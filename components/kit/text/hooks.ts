import {useMemo, useRef, useState, useSyncExternalStore} from 'react';
import type {LayoutChangeEvent} from 'react-native';
import {fontManager, FontManagerEvent, getFont, type FontStyle} from '@/components/kit/fonts';
import {useFunction} from '@/foundation/hooks';
import {getFontSize, getTextStyle, type TextStyleRecord} from './getTextStyle';
import type {TextType} from './TextType';

const subscribe = (redraw: () => void) => {
  fontManager.on(FontManagerEvent.FontFamilyChanged, redraw);
  return () => {
    fontManager.off(FontManagerEvent.FontFamilyChanged, redraw);
  };
};

const useFontFamily = () => useSyncExternalStore(subscribe, () => fontManager.getFontFamily());

/** The style of the type in the family of the language in use. */
export function useTextStyle(textType: TextType): TextStyleRecord {
  const family = useFontFamily();
  // oxlint-disable-next-line react-hooks/exhaustive-deps -- the style carries the face of the family
  return useMemo(() => getTextStyle({textType}), [textType, family]);
}

export function useFont(style: FontStyle): string {
  useFontFamily();
  return getFont(style);
}

type InlineTextOptions = {onLayout?: (event: LayoutChangeEvent) => void; textType: TextType};

/** Keeps the width that a text has taken, so that what follows on the line stands right behind it. */
export function useInlineText({onLayout, textType}: InlineTextOptions) {
  const [width, setWidth] = useState(0);
  const fixed = useRef(false);
  const onTextLayout = useFunction((event: LayoutChangeEvent) => {
    const laidOut = event.nativeEvent.layout.width;
    if (fixed.current || laidOut <= getFontSize({textType})) return;
    fixed.current = true;
    setWidth(laidOut);
    onLayout?.(event);
  });
  const textReady = width > 0;
  const textStyle = useMemo(
    () => ({...(width > 0 && {width}), flexGrow: width > 0 ? 0 : 1, flexShrink: 1}),
    [width],
  );
  return {textStyle, textReady, onTextLayout};
}
