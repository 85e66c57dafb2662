import {withBottomOverlayPage} from '@/components/mediadetails/launcher/tvScreenHelpers';
import {TvBottomOverlayPage} from '@/components/mediadetails/launcher/tvScreenModes';
import {TvScreenPiccoloContainer} from './TvScreen.piccolo';

/** The guide of a phone is the TV screen, opened on its guide page. */
export const PhoneEpgScreen = withBottomOverlayPage(TvScreenPiccoloContainer, TvBottomOverlayPage.EPG);

export default PhoneEpgScreen;
