import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {isColor} from '@/foundation/ui/colors';
import type {StylingRecord} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import {createBaseColors, type BaseColors} from './baseColors';
import {getColorPaletteFromObject} from './getColorPaletteFromObject';
import {builtInColors} from './palette';

const TAG = 'StylesUpdater';
const builtInVersion = 'builtIn';
const builtInBaseColors = createBaseColors(builtInColors);

/** Without a colour of its own, the discount label takes the one of the plan. */
const emptyAllowed = 'subscriptions.discount.background';

/** One wrong colour must not cost the operator the whole look. */
function isUsable(color: string, path: string): boolean {
  if (isColor(color) || (color === '' && path === emptyAllowed)) return true;
  Log.error(TAG, `update: no colour at ${path}, using the built-in one:`, color);
  return false;
}

async function confirm(revision: number | null, failure: string) {
  try {
    await mw.cms.stylingApplied(revision, true);
  } catch (error) {
    Log.error(TAG, failure, error);
  }
}

/** A style sheet that follows the palette in force: built anew at the first reading after each change. */
export class StylesUpdater<Sheet> {
  static baseColors: BaseColors = builtInBaseColors;
  static baseColorsVersion = builtInVersion;
  /** Outlives a logout, which replaces the CMS module and the listeners on it. */
  static readonly changes = new EventEmitter<{applied: void}>();

  cachedStyle: Sheet;
  cachedStyleVersion = StylesUpdater.baseColorsVersion;

  constructor(readonly styleCreator: (colors: BaseColors) => Sheet) {
    this.cachedStyle = styleCreator(StylesUpdater.baseColors);
  }

  static update(document?: Pick<StylingRecord, 'styling' | 'version' | 'revision'> | null): void {
    if (!document) {
      StylesUpdater.reset();
      return;
    }
    const {styling, version, revision} = document;
    Log.info(TAG, 'update: new styling, revision:', revision);
    const [palette, hasOwnColors] = getColorPaletteFromObject(styling, isUsable);
    StylesUpdater.apply(
      hasOwnColors ? createBaseColors(palette) : builtInBaseColors,
      `${version}|${revision}`,
    );
    void confirm(revision, 'confirm applying styling failed:');
  }

  static reset(): void {
    if (StylesUpdater.baseColorsVersion === builtInVersion) return;
    Log.info(TAG, 'StylesUpdater.reset');
    StylesUpdater.apply(builtInBaseColors, builtInVersion);
    void confirm(null, 'confirm resetting styling failed:');
  }

  private static apply(baseColors: BaseColors, version: string): void {
    StylesUpdater.baseColors = baseColors;
    StylesUpdater.baseColorsVersion = version;
    StylesUpdater.changes.notify('applied');
  }

  objectNeedsUpdate(): boolean {
    return this.cachedStyleVersion !== StylesUpdater.baseColorsVersion;
  }

  getStyles(): Sheet {
    if (this.objectNeedsUpdate()) {
      this.cachedStyle = this.styleCreator(StylesUpdater.baseColors);
      this.cachedStyleVersion = StylesUpdater.baseColorsVersion;
    }
    return this.cachedStyle;
  }
}
