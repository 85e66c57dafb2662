/*
 * Shows the seasons as a horizontal row of focusable buttons and takes over the Back key while
 * nothing covers it. A press is reported through onSelected and Back through onClose. It neither
 * remembers the choice nor hides itself, so both are up to the parent.
 */
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {useAnyModalVisible} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {FocusParent} from '@/foundation/focus';
import {useBackPressCapture, useIsScreenFocused} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {getSeasonLabel} from './getSeasonLabel';

export const seasonPickerHeight = 115;

/**
 * Kept outside the component so that FocusParent gets the same array on every render.
 */
const exitEdges = [Direction.Up, Direction.Down];

const stylesUpdater = new StylesUpdater(({mediaDetailsScreen}) =>
  createStyles({
    picker: {height: seasonPickerHeight, backgroundColor: mediaDetailsScreen.seasonPicker.background},
    seasons: {alignItems: 'center', paddingHorizontal: mediaDetailHorizontalMargin},
    season: {marginEnd: dimensions.margins.small},
  }),
);

interface Props {
  seasons: readonly SeriesObject[];
  /**
   * When undefined, or not among the seasons, no button is marked and all share focus priority 0.
   */
  initialSeason: SeriesObject | undefined;
  onSelected: (season: SeriesObject) => void;
  /** The Back key. */
  onClose: () => void;
}

export function SeasonPickerGrosso({seasons, initialSeason, onSelected, onClose}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isCovered = useAnyModalVisible();
  const {isScreenBlurred} = useIsScreenFocused();
  // Returning true marks the press as handled. The condition releases the key while a modal is
  // visible or the screen is blurred; otherwise Back would close this picker instead of reaching
  // what lies on top.
  useBackPressCapture(() => {
    onClose();
    return true;
  }, !isCovered && !isScreenBlurred);

  return (
    <FocusParent
      trapFocus
      trapExitEdges={exitEdges}
      debugName="SeasonPicker"
      enterStrategy="byPriority"
      style={styles.picker}
      testID="season_picker"
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={isDesktopBrowser}
        contentContainerStyle={styles.seasons}
      >
        {seasons.map(season => {
          // Compared by id, so another object for the same season still matches.
          const isSelected = season.id === initialSeason?.id;
          return (
            <ZelvoButton
              key={season.id}
              text={getSeasonLabel(season, t)}
              isSelected={isSelected}
              hasTvPreferredFocus={isSelected}
              focusPriority={isSelected ? 1 : 0}
              onPress={() => onSelected(season)}
              style={styles.season}
            />
          );
        })}
      </ScrollView>
    </FocusParent>
  );
}
