import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {useFunction, useNavigation} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {EventSelectorContentProps} from './EventItem';

/** To be called on the screen: what a dialog holds stands outside of it. */
export function useChooseEvent({onClose, contentLocation}: Omit<EventSelectorContentProps, 'items'>) {
  const navigation = useNavigation();
  return useFunction((event: EventObject) => {
    openMediaDetails(navigation, event.id, event.getType(), contentLocation);
    onClose();
  });
}
