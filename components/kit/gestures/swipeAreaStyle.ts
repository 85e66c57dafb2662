import {createStyles} from '@/components/kit/styling';
import {isWeb} from '@/foundation/platform';

// The toolkit's types do not know what browsers do with a finger.
const inBrowsers: object = isWeb ? {touchAction: 'none', userSelect: 'none'} : {};

/** For the view that carries the gesture: the browser must not scroll the page with it. */
export const {swipeAreaStyle} = createStyles({swipeAreaStyle: inBrowsers});
