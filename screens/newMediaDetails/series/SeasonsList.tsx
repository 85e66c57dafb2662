/*
 * Shows seasons as a column of equal buttons that scrolls by pages and hands a pressed season to
 * its owner. It keeps no selection of its own: the owner passes `selectedSeason`, whose id marks
 * the button both for the list and for the button's look. A press therefore changes nothing here
 * until the owner passes another season.
 */
import {useCallback} from 'react';
import {useTranslation} from 'react-i18next';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {useDataFetcherFactoryFromArray} from '@/components/kit/data';
import {FiniteList, ScrollAnimationType, ScrollMode, type ItemState} from '@/components/kit/lists/finite';
import {createStyles} from '@/components/kit/styling';
import {getSeasonLabel} from '@/components/mediadetails/episodes/getSeasonLabel';
import {isDesktopBrowser, isSTBBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';

const seasonButtonWidth = 230;
/**
 * The row height includes the gap between buttons. The height of the list and the desktop focus
 * position are multiples of it, so a change here moves them too.
 */
const itemLayout = {width: seasonButtonWidth, height: 60 + dimensions.margins.small};
const visibleButtons = 8;

const styles = createStyles({
  list: {
    width: seasonButtonWidth,
    height: visibleButtons * itemLayout.height + (isDesktopBrowser ? 1 : 0),
    overflow: 'hidden',
  },
  button: {width: seasonButtonWidth},
});

const getItemLayout = () => itemLayout;

interface Props {
  seasons: readonly SeriesObject[];
  selectedSeason: SeriesObject | undefined;
  focusPriority: number;
  onPress: (season: SeriesObject) => void;
}

export function SeasonsList({seasons, selectedSeason, focusPriority, onPress}: Props) {
  const {t} = useTranslation();
  const dataFetcherFactory = useDataFetcherFactoryFromArray(seasons);
  const selectedId = selectedSeason?.id;
  // Compares ids, so a season object that was built anew still counts as selected. Without a
  // selected season no season that has an id matches.
  const isItemSelected = useCallback(({id}: SeriesObject) => id === selectedId, [selectedId]);
  // Must depend on `isItemSelected`, which changes with the selected id; otherwise the buttons
  // would go on drawing the previous selection.
  const renderItem = useCallback(
    ({item, focused}: ItemState<SeriesObject>) => (
      <ZelvoButton
        text={getSeasonLabel(item, t)}
        theme={ZelvoButtonTheme.Quaternary}
        size={ButtonSize.M}
        staticallyFocused={focused}
        isSelected={isItemSelected(item)}
        style={styles.button}
      />
    ),
    [isItemSelected, t],
  );
  return (
    <FiniteList<SeriesObject>
      {...{dataFetcherFactory, focusPriority, getItemLayout, isItemSelected, renderItem, onPress}}
      debugName="SeasonsList"
      wrapAround={false}
      scrollMode={ScrollMode.Page}
      scrollAnimationType={ScrollAnimationType.Timing}
      fixedFocusPosition={isDesktopBrowser && !isSTBBrowser ? itemLayout.height : 0}
      style={styles.list}
    />
  );
}
