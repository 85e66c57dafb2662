import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ListSpinner} from '@/components/epg/shared/ListSpinner';
import {defaultStyles} from '@/components/kit/styling';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {EventTileType} from './eventTileSize';

export interface OneChannelEpgProps {
  channel?: ChannelObject | null | undefined;
  /** By default the start of today. */
  startTime?: Date | undefined;
  /** By default the end of the day of `startTime`. */
  endTime?: Date | undefined;
  tunedEvent?: EventObject | null | undefined;
  tileType?: EventTileType | undefined;
  openEventDetail?: ((event: EventObject) => void) | undefined;
  tuneEvent?: ((event: EventObject) => unknown) | undefined;
  showEpg?: (() => void) | undefined;
  /** Hears which event is at the top of the list. */
  onScroll?: ((event: EventObject) => void) | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

const List = loadOnDemand(
  async () => (await import('./OneChannelEpgPiccolo')).OneChannelEpgPiccolo,
  <View style={defaultStyles.flex1}>
    <ListSpinner />
  </View>,
);

/** The events of one channel, centred on the one that plays. */
export function OneChannelEpg({channel, ...props}: OneChannelEpgProps) {
  return channel ? <List {...props} channel={channel} /> : null;
}
