import {StyleSheet, type ImageStyle, type TextStyle, type ViewStyle} from 'react-native';
import {isWeb} from '@/foundation/platform';

type StyleSheetRecord = Record<string, ViewStyle | TextStyle | ImageStyle | string | number>;

/**
 * Declares a style sheet. Browsers draw cheaply with a registered style, but registering writes a rule into the page
 * for each property: it waits until the style is first read, as a start draws but few of them.
 */
export function createStyles<Sheet extends StyleSheetRecord>(styles: Sheet): Sheet {
  if (!isWeb) return styles;
  for (const [name, style] of Object.entries(styles)) {
    if (typeof style !== 'object') continue;
    const define = (descriptor: PropertyDescriptor) =>
      Object.defineProperty(styles, name, {enumerable: true, configurable: true, ...descriptor});
    define({
      get: () => {
        define({value: style, writable: true});
        StyleSheet.create({style});
        return style;
      },
    });
  }
  return styles;
}
