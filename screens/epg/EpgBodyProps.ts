import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {ViewMode} from '@/components/kit/navigation/ViewMode';

/** What the screen gives the body of either device class. */
export interface EpgBodyProps {
  channels: readonly ChannelObject[];
  /** Named by the route: the grid goes there once it is drawn. */
  requestedEvent: EventObject | undefined;
  /** Starts live television. */
  onChannelPress: (channelId: string, viewMode?: ViewMode) => void;
  openMenuPopup: (event: EventObject) => void;
  onRecordButtonPressed: (event: EventObject) => void;
  onInfoButtonPressed: (event: EventObject) => void;
}
