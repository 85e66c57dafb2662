import type {MediaAction} from '@/components/mediadetails/actions/Action';
import type {ButtonHandlers} from '@/components/mediadetails/buttons/describeButton';
import type {MediaInfoViewProps} from '@/components/mediadetails/info/useMediaInfo';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {Series} from './useSeries';

/** What the views of both device classes draw. */
export interface DetailsViewProps {
  media: MediaObject;
  info: MediaInfoViewProps;
  buttons: Omit<ButtonHandlers, 'onSelectSeasonPress'> & {
    media: MediaObject;
    actions: readonly MediaAction[];
  };
  series: Series;
  /** Absent until they are known. */
  recommendations: readonly MediaObject[] | undefined;
  trailers: readonly TitleObject[];
  titleForCast: TitleObject | undefined;
  /** The loaded episode, while a press would play it. */
  playableEpisodeId: string | undefined;
  contentLocation: ContentLocation;
  onEpisodePress: (episode: MediaObject) => void;
  onStartPlayback: (media: MediaObject) => void;
  onPurchase: (media: MediaObject, products: readonly Product[]) => void;
}
