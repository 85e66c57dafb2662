import {useState} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {OffScreenView} from '@/foundation/hooks/OffScreenView';
import {isMobile} from '@/foundation/platform';
import {FeedbackType, type FeedbackDefinition} from '@/mw/cms/pageReaders';
import {mw} from '@/mw/mw';

const ReasonsModals = loadOnDemand(
  async () => (await import('./SettingsFeedbackWithReasonsModals')).SettingsFeedbackWithReasonsModals,
);

/** The handler of the Feedback row, which exists only where the operator offers feedback, and its modals. */
export function useFeedbackEntry(openScreen: (definition: FeedbackDefinition) => void) {
  const [isOpen, setOpen] = useState(false);
  const {data: definition} = useScreenData(() => mw.cms.getFeedbackDefinition(), undefined, {
    enabled: Boolean(mw.configuration.customerFeedbackSlug),
  });
  if (!definition || definition.type === FeedbackType.None) return {onFeedbackPress: undefined, modals: null};
  if (!isMobile || definition.type === FeedbackType.Message)
    return {onFeedbackPress: () => openScreen(definition), modals: null};

  const modals = isOpen && (
    <OffScreenView rendersOffScreen>
      <ReasonsModals reasons={definition.reasons} onClose={() => setOpen(false)} />
    </OffScreenView>
  );
  return {onFeedbackPress: () => setOpen(true), modals};
}
