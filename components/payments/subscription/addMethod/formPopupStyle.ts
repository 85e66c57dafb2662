import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/** Keeps a form off the title of its popup. */
export const formPopupStyle = createStyles({
  content: isBigScreen ? {gap: dimensions.margins.large} : {marginVertical: dimensions.margins.large},
});
