import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

export const formStyles = createStyles({
  /** Inputs and buttons stand in one centred column. */
  column: {width: isPhone ? '100%' : dimensions.inputs.width.login, alignSelf: 'center'},
});

/** Of the button that leads on. */
export const mainButtonTheme = isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Quaternary;
