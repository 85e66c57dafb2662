import {useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

/** The width of a text field of the settings, as far as the screen has room for it. */
export const useFieldWidth = (): number =>
  Math.min(dimensions.inputs.width.settings, useScreenInfo().size.width - 2 * dimensions.margins.large);
