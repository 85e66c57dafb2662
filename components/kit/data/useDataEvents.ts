import {useEventListener, useLeadingPassDebounce, useNavigation} from '@/foundation/hooks';
import {MetaEvent, MetaEventAction, type DataEvents, type MetaEventPayload} from './MetaEvent';
import {useWhenInView} from './useWhenInView';

/** Milliseconds in which a burst of changes counts as one. */
export const defaultDataRefreshDebounceDelay = 3000;

export type DataEventOptions = {[Key in keyof DataEvents]?: DataEvents[Key] | undefined} & {
  /** The list's own number among the rows of its page. */
  row: number;
  active?: boolean | undefined;
  delay?: number | undefined;
  /** Fetch anew. */
  onChange: () => void;
  /** Draw again what there is. */
  onRefresh: () => void;
};

const noActions = {};

/** Tells a list of changes elsewhere, once its screen is in front. Answers the reactions for causes of its own. */
export const useDataEvents = ({
  dataEventsEmitter,
  dataEventName = MetaEvent.None,
  dataEventsActions = noActions,
  row,
  active,
  delay = defaultDataRefreshDebounceDelay,
  onChange,
  onRefresh,
}: DataEventOptions) => {
  const change = useLeadingPassDebounce(useWhenInView(onChange), {delay});
  const refresh = useLeadingPassDebounce(useWhenInView(onRefresh), {delay});

  const page = useNavigation();
  const onEvent = ({metaEventType, metaEventAdditionalParams}: MetaEventPayload): void => {
    const due = metaEventAdditionalParams?.autoRefreshComponents;
    if (due && !due.some(component => component.row === row && component.page === page)) return;
    const action = dataEventsActions[metaEventType];
    if (action === MetaEventAction.Change) change();
    if (action === MetaEventAction.Refresh) refresh();
  };
  const isListening = active !== false && dataEventName !== MetaEvent.None;
  useEventListener(dataEventName, onEvent, dataEventsEmitter, isListening);
  return {refresh};
};
