import {useState} from 'react';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {useFunction} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {EventMoreActionsPopupProps} from './EventMoreActionsPopup';

const Popup = loadDialog(async () => (await import('./EventMoreActionsPopup')).EventMoreActionsPopup);

/** For a list of events. The popup is made when it is first opened and then kept: what it opens outlives it. */
export function useEventMoreActions(
  props: Omit<EventMoreActionsPopupProps, 'event' | 'visible' | 'onClose'>,
) {
  const [event, setEvent] = useState<EventObject>();
  const [visible, setVisible] = useState(false);
  const openMoreActions = useFunction((subject: EventObject) => {
    setEvent(subject);
    setVisible(true);
  });
  const moreActionsPopup = event && (
    <Popup {...props} {...{event, visible}} onClose={() => setVisible(false)} />
  );
  return {openMoreActions, moreActionsPopup};
}
