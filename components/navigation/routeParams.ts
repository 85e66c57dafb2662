import type {NavigationProp, ParamListBase, RouteProp} from '@react-navigation/native';
import type {ViewMode} from '@/components/kit/navigation/ViewMode';
import type {MediaType} from '@/foundation/domain';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import type {SoftLink} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import type {NavigationScreen} from './NavigationScreen';

// Read them with `useRouteParams<…>()`: any may be missing, since a link gives only what `linkParams` names.

/** With which the root screen of a menu item's stack starts. */
export type MenuScreenParams = {
  link: CMSLink | undefined;
  reloadScreen: boolean;
  operatorLogoUrl: string;
  filter: CMSFilter | undefined;
  screenTitle: string;
};

export type ZapperParams = {
  channelId: string | undefined;
  eventId: string | undefined;
  contentLocation: ContentLocation | undefined;
  viewMode: ViewMode;
  /** The guide of phones is the live screen opened on its guide page. */
  phoneEpgMode: boolean;
};

/** Names the media by its id or by the soft link of a virtual channel. */
export type MediaDetailParams = {
  mediaId: string;
  softlink: SoftLink;
  mediaType: MediaType;
  selectedSeasonId: string | undefined;
  contentLocation: ContentLocation | undefined;
  /** Run before the screen goes back. */
  onBackPress: (() => void) | undefined;
};

export type ChannelDetailParams = {mediaId: string; contentLocation: ContentLocation | undefined};

export type MediaPlayerParams = {
  source: MediaObject;
  sourceType: MediaType;
  id: string;
  position: StartPlace;
  /** The route to return to. */
  prevScreen: string | undefined;
  contentLocation: ContentLocation | undefined;
  fullScreen: boolean | undefined;
};

export type ReelParams = {id: string; filter: CMSFilter | undefined};

/** What the navigators hand to a screen; one that needs none of it takes no properties. */
export type ScreenProps = {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
  /** The record of the menu item that the route stands for. */
  screen: NavigationScreen | undefined;
};
