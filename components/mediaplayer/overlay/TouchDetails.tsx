/*
 * Picks the heading, title and subtitle of the playing source and draws them as short details that
 * cannot take the focus.
 */
import {useTranslation} from 'react-i18next';
import {useParentalControl} from '@/components/kit/parentalControl';
import {getMediaMetadata} from '@/components/mediaplayer/details/getMediaMetadata';
import type {PlayerSource} from '@/components/mediaplayer/PlayerSource';
import {ShortDetailsView} from '@/components/shortDetails/ShortDetailsView';
import {isDownload} from '@/foundation/domain/guards';
import {useRtl} from '@/foundation/hooks';

/** The name of what plays, between the back button and the options of a phone or tablet. */
export function TouchDetails({source}: {source: PlayerSource}) {
  const {t} = useTranslation();
  const {isMediaBlocked} = useParentalControl();
  const isRtl = useRtl();
  // A download is drawn from its name alone, so it never reaches getMediaMetadata, which handles
  // the other sources and gets the parental control check.
  const {heading, title, subtitle} = isDownload(source)
    ? {heading: undefined, title: source.name, subtitle: undefined}
    : getMediaMetadata(t, isMediaBlocked, isRtl, source, true);
  return <ShortDetailsView {...{heading, title, subtitle}} completeDetails landscape focusable={false} />;
}
