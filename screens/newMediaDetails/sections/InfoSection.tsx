import {createStyles} from '@/components/kit/styling';
import {FocusParent} from '@/foundation/focus';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ActionsMenu} from '../actions/ActionsMenu';
import {actionsMarginTop} from '../actions/GenericAction';
import {useActionsConfigs} from '../actions/useActionsConfigs';
import type {SectionsData} from '../data/useSectionsData';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {InfoView} from '../views/InfoView';
import {Poster} from '../views/Poster';
import {SectionBackButton} from './SectionBackButton';
import {backButtonTop, sectionStyles} from './sectionLayout';
import type {SectionNotifier} from './SectionNotifier';

const styles = createStyles({
  section: {justifyContent: 'flex-end', alignItems: 'flex-start'},
  back: {position: 'absolute', top: backButtonTop, start: 0},
  actions: {marginTop: dimensions.margins.xxLarge - actionsMarginTop},
  poster: {position: 'absolute', end: 0, bottom: 140},
});

export interface SectionProps {
  data: SectionsData;
  handlers: SectionsHandlers;
  hasBackground: boolean;
  transitionStateChangeNotifier: SectionNotifier;
}

/** What the item is, and what can be done with it. */
export function InfoSection({data, handlers, hasBackground, transitionStateChangeNotifier}: SectionProps) {
  const {media, mediaBlocked, playbackProgress, isLoading} = data;
  const actionsConfigs = useActionsConfigs(data);
  return (
    <FocusParent
      debugName="InfoSection"
      enterStrategy="byPriority"
      style={[sectionStyles.content, styles.section]}
    >
      {isDesktopBrowser && <SectionBackButton onPress={handlers.goBack} style={styles.back} />}
      <InfoView
        {...{media, mediaBlocked, playbackProgress}}
        showMoreInfoButton
        showProgressBar={actionsConfigs.length > 0 || playbackProgress > 0}
        focusPriority={1}
      >
        <ActionsMenu
          {...{actionsConfigs, isLoading, handlers}}
          isPartial={data.recordingStateLoading && !data.recordingButtonState}
          focusPriority={2}
          style={styles.actions}
        />
      </InfoView>
      {media && !hasBackground && (
        <Poster
          {...{media, transitionStateChangeNotifier}}
          size={dimensions.pictures.newDetailPage.infoSectionPoster}
          style={styles.poster}
        />
      )}
    </FocusParent>
  );
}
