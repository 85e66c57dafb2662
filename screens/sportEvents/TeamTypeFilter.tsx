/*
 * Lets the user narrow sport events to one team type, or to all of them, through a button and a
 * popup. The choices are derived from the loaded events on each render, and the selection is kept
 * by the parent, where undefined stands for all teams.
 */
import {useTranslation} from 'react-i18next';
import {ButtonSize} from '@/components/kit/buttons';
import {FilterButton} from '@/components/kit/buttons/FilterButton';
import {SelectionPopup} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {isLiveSportEvent} from '@/foundation/domain';
import {useToggle} from '@/foundation/hooks';
import {isMobile, isPhone} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const styles = createStyles({button: {marginStart: isPhone ? 0 : 'auto'}});

interface Props {
  data: readonly MediaObject[];
  teamTypeFilter: string | undefined;
  onTeamTypeFilterChange: (teamType: string | undefined) => void;
}

export const TeamTypeFilter = ({data, teamTypeFilter, onTeamTypeFilterChange}: Props) => {
  const {t} = useTranslation();
  const [isOpen, popup] = useToggle();
  const allTeams = t('sportEvent.filter.allTeams');
  const label = t('sportEvent.filter.filterBy');
  // The current choice is added even if no loaded event has it, so it stays visible and selected
  // in the popup.
  const teamTypes = [
    ...data
      .filter(isLiveSportEvent)
      .map(({event}) => event.teamType)
      .filter(Boolean),
    teamTypeFilter,
  ];
  // The Set drops repeats and keeps the first position: U19, Women, U19 with Women chosen gives
  // all, U19, Women.
  const options = [...new Set([undefined, ...teamTypes])].map(teamType => ({
    key: teamType ?? 'all',
    text: teamType ?? allTeams,
    selected: teamType === teamTypeFilter,
    onPress: () => {
      onTeamTypeFilterChange(teamType);
      popup.off();
    },
  }));
  return (
    <>
      <FilterButton
        label={label}
        buttonText={teamTypeFilter ?? allTeams}
        size={isMobile ? ButtonSize.S : undefined}
        onPress={popup.on}
        style={styles.button}
      />
      <SelectionPopup
        visible={isOpen}
        title={label}
        sections={[{options, center: true}]}
        columnCount={2}
        onClose={popup.off}
      />
    </>
  );
};
