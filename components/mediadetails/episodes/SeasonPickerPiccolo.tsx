/*
 * Shows the current season on a button from which another can be picked in a modal list. The
 * selector deals in ids while the parent deals in whole seasons, so the seasons are turned into
 * options on the way in and the picked id is looked up again on the way out.
 */
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {IconPosition, ZelvoButtonTheme} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {ModalSelectorButton} from '@/components/kit/selectors/ModalSelectorButton';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {TestIDContext} from '@/foundation/ui/testID';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {getSeasonLabel} from './getSeasonLabel';

/**
 * Goes down through context; a constant object spares its readers a redraw on each render.
 */
const testIDs = {Modal: 'modal_select_season'};
const collapseIcon = {type: IconType.Collapse, position: IconPosition.RIGHT, size: 8, overrideSize: true};
const styles = createStyles({button: {minWidth: 130}});

interface Props {
  seasons: readonly SeriesObject[];
  /**
   * Required, so a parent with no season chosen has to leave the picker out, as
   * EpisodeSectionPiccolo does.
   */
  selectedSeason: SeriesObject;
  onSelected: (season: SeriesObject) => void;
  style?: StyleProp<ViewStyle>;
}

export function SeasonPickerPiccolo({seasons, selectedSeason, onSelected, style}: Props) {
  const {t} = useTranslation();
  // An id that matches none of the seasons is only logged: the parent hears nothing and its
  // selection stays.
  const select = (id: string) => {
    const season = seasons.find(each => each.id === id);
    if (season) onSelected(season);
    else Log.error('SeasonPickerPiccolo', `Unable to find season with id ${id}`);
  };
  return (
    <TestIDContext value={testIDs}>
      <ModalSelectorButton
        label={getSeasonLabel(selectedSeason, t)}
        theme={ZelvoButtonTheme.Secondary}
        buttonIcon={collapseIcon}
        buttonStyle={styles.button}
        options={seasons.map(season => ({
          key: season.id,
          value: season.id,
          label: getSeasonLabel(season, t),
        }))}
        value={selectedSeason.id}
        selectedOptionIcon={IconType.Check}
        onSelected={select}
        style={style}
        testID="button_select_season"
      />
    </TestIDContext>
  );
}
