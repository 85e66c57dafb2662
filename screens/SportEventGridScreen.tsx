/*
 * Shows the sport events of one row in a grid and lets the viewer narrow them down. The two
 * filters work at different places: the range of days goes into `useSportEvents`, while the team
 * type is applied here to the events that come back. `shown` is the result of both and decides
 * between the grid and the notice that nothing matches, which can reset the two filters.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {STBMenuState, useExtraBottomPadding} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {MediaGrid} from '@/components/kit/grids/media/MediaGrid';
import {InlineBackButton} from '@/components/kit/inputs';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {mediaTileMargin} from '@/components/kit/tiles';
import {posterVerticalDisplacement} from '@/components/kit/tiles/media/tileGrowth';
import {PageSpinner} from '@/components/pages/PageSpinner';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {isLiveSportEvent} from '@/foundation/domain';
import {useLazyValue, useNavigation, useRouteParams} from '@/foundation/hooks';
import {isBigScreen, isDesktopBrowser, isMobile, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component} from '@/mw/cms/model/Component';
import {defaultSportEventDateFilter, type DateRange} from './sportEvents/dateRange';
import {DateRangeFilter} from './sportEvents/DateRangeFilter';
import {SportEventsNoResult} from './sportEvents/SportEventsNoResult';
import {TeamTypeFilter} from './sportEvents/TeamTypeFilter';
import {useSportEvents} from './sportEvents/useSportEvents';

const {margins, screen} = dimensions;
/**
 * `isFiltered` compares with this object by identity, so a reset has to put back this very one;
 * another empty range would count as a filter.
 */
const anyDate: DateRange = {};
/**
 * On desktop the top leaves room for the vertical displacement of a poster, which the clipping of
 * the grid's container would cut off. On big screens the negative left side takes back the margin
 * of a tile: with a margin of 8 the first one starts at -8 + 8 = 0, in line with the header, which
 * has the same horizontal padding.
 */
const contentInset = {
  top: isDesktopBrowser ? posterVerticalDisplacement : 0,
  bottom: margins.small,
  left: isBigScreen ? -mediaTileMargin : 0,
};

/**
 * On mobile the heading's reversed row puts the back button before the title, although it comes
 * second in the markup. The main axis then runs the other way, so `flex-end` is what keeps both at
 * the start of the line. On phones the heading takes the full width, and the wrapping header moves
 * the filters to the next line.
 */
const stylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({
    screen: {backgroundColor: vodScreen.background},
    content: {flex: 1},
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      marginVertical: isMobile ? margins.large : margins.xxLarge,
      paddingHorizontal: screen.container.paddingHorizontal,
      ...(isMobile && {flexWrap: 'wrap', gap: margins.medium}),
    },
    heading: {
      flexDirection: isMobile ? 'row-reverse' : 'row',
      justifyContent: 'flex-end',
      alignItems: 'center',
      flexShrink: 1,
      ...(isPhone && {width: '100%'}),
    },
    title: {
      color: vodScreen.label,
      flexShrink: 1,
      marginEnd: margins.xxLarge,
      marginStart: isMobile ? margins.medium : 0,
    },
    grid: {
      flex: 1,
      overflow: 'hidden',
      ...(isBigScreen && {marginTop: margins.small, paddingHorizontal: screen.container.paddingHorizontal}),
    },
    spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  }),
);

/** All sport events of a row, within a range of days and for one kind of team. */
export const SportEventGridScreen = () => {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const {component} = useRouteParams<{component: Component}>();
  const limits = useLazyValue(() => defaultSportEventDateFilter());
  // Starts without a range and not with `limits`, which just bound the days that can be picked for
  // either end. A newly opened screen is therefore unfiltered.
  const [dateFilter, setDateFilter] = useState(anyDate);
  const [teamType, setTeamType] = useState<string | undefined>(undefined);
  // Just the range is passed on, so a change of the team type works on the events already at hand.
  const {events, loading} = useSportEvents(component, dateFilter);
  // Media that are not live sport events are dropped even without a filter. Of an event for team
  // type 'a', one for 'b' and a film, undefined leaves the two events and 'b' leaves the second.
  // The memo hands the grid the same list until the events or the team type change.
  const shown = useMemo(
    () =>
      events.filter(
        media => isLiveSportEvent(media) && (teamType === undefined || media.event.teamType === teamType),
      ),
    [events, teamType],
  );
  const gridStyle = useExtraBottomPadding(defaultStyles.flex1);
  // Tells an empty result that the viewer has caused from a row that has no events: the notice
  // with its reset appears for the first alone, as a reset could not help the second.
  const isFiltered = dateFilter !== anyDate || teamType !== undefined;
  // React batches both changes into one render, so no state with just one of the filters cleared
  // is drawn.
  const resetFilters = () => {
    setDateFilter(anyDate);
    setTeamType(undefined);
  };

  // While loading, the spinner lies over the events that are still shown and lets presses through
  // to them. The notice waits until loading has ended, so it doesn't appear before an answer is
  // there. The outer focus parent keeps the focus on this screen, and the inner one remembers
  // where it was.
  return (
    <FocusParent trapFocus holdFocus style={defaultStyles.flex1}>
      <ZelvoScreen
        popStackOnBack
        showMobileHeader={false}
        testID="screen_sport_event_grid"
        menuState={STBMenuState.Hidden}
        style={styles.screen}
      >
        <FocusParent
          rememberLastFocused
          enterStrategy="topLeft"
          debugName="SportEventGridScreen"
          style={styles.content}
        >
          <View style={styles.header}>
            <View style={styles.heading}>
              <ZelvoText textType={TextType.Headline} numberOfLines={1} style={styles.title}>
                {component?.title ?? ''}
              </ZelvoText>
              <InlineBackButton text={t('sportEvent.goBack')} onPress={() => navigation?.goBack()} />
            </View>
            <DateRangeFilter
              dateFilter={dateFilter}
              onDateFilterChange={setDateFilter}
              startMinDate={limits.start}
              startMaxDate={limits.end}
              endMinDate={limits.start}
              endMaxDate={limits.end}
            />
            <TeamTypeFilter data={shown} teamTypeFilter={teamType} onTeamTypeFilterChange={setTeamType} />
          </View>
          <View style={styles.grid}>
            {shown.length > 0 && (
              <MediaGrid
                previewPlaybackSupported
                dataSource={shown}
                componentSettings={component?.settings}
                contentLocation={component?.title}
                contentInset={contentInset}
                maximumSpacing={isTablet ? 1 : undefined}
                style={gridStyle}
              />
            )}
            {shown.length === 0 && !loading && isFiltered && (
              <SportEventsNoResult onResetFilters={resetFilters} />
            )}
          </View>
          {loading && (
            <View style={styles.spinner}>
              <PageSpinner />
            </View>
          )}
        </FocusParent>
      </ZelvoScreen>
    </FocusParent>
  );
};

export default SportEventGridScreen;
