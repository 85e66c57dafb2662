import {useImperativeHandle, type Ref} from 'react';
import type {TileHandle} from '@/components/kit/swimlanes';
import {useFunction} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ChannelIcon, type ChannelIconProps} from '../channels/ChannelIcon';

interface Props extends Omit<ChannelIconProps, 'ref' | 'onPress'> {
  ref?: Ref<TileHandle> | undefined;
  event: EventObject;
  onPress: (event: EventObject) => void;
  focused?: boolean | undefined;
}

/** The logo of the event's channel, which also a row that has the focus itself can press. */
export function EventSelectorChannelButton({ref, event, onPress, focused = false, ...iconProps}: Props) {
  const press = useFunction(() => onPress(event));
  useImperativeHandle(ref, () => ({onPress: press}), [press]);
  return <ChannelIcon {...iconProps} isSelected={focused} onPress={press} />;
}
