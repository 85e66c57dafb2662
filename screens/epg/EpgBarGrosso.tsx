/*
 * Draws the row of buttons above the guide grid on big screens: the visible day, a jump to now,
 * the channel filter and the channel lists. The parent owns the date and the go-to-now flag and
 * receives the choices through callbacks, while the bar keeps its own focus flag and the open
 * state of the filter popup. The focus flag feeds the back handler, which spends one press on
 * bringing the focus here and leaves the next one to others.
 */
import {memo, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {
  areChannelFiltersAvailable,
  getFilterButtonLabel,
  getSelectedGenre,
} from '@/components/epg/bar/channelFilters';
import {ChannelsListsBarItem} from '@/components/epg/bar/ChannelsListsBarItem';
import {DateBarItem} from '@/components/epg/bar/DateBarItem';
import {EpgFilterPopupGrosso} from '@/components/epg/bar/EpgFilterPopupGrosso';
import {channelNameMarginLeft} from '@/components/epg/grid/channelColumnSizes';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent, useIsStackFocused, type FocusParentHandle} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {useChannelList} from '@/components/kit/mwHooks/useChannelList';
import {useAnyModalVisible} from '@/components/kit/portals';
import {useSTBMenuState} from '@/components/kit/contexts/stbMenu';
import {createStyles} from '@/components/kit/styling';
import {useBackPressCapture, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';

const {icon, margins, overscan} = dimensions;
/**
 * The guide subtracts this from the window height to size its grid, so the bar has to keep exactly
 * this height.
 */
export const barHeight = margins.xxxxLarge;

/**
 * With filters the row runs from the end: the date stands at the far edge, go to now and the
 * filter follow, and the stretching spacer pushes the channel lists to the start.
 */
const styles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: margins.medium,
    height: barHeight,
    paddingStart: channelNameMarginLeft,
    paddingEnd: overscan.horizontal,
  },
  fromTheEnd: {flexDirection: 'row-reverse'},
  spread: {flex: 1},
  filter: {maxWidth: 500},
});

interface Props {
  /** At the left edge of the grid; none until the grid is drawn. */
  visibleDate: Date | undefined;
  showsGoToNow: boolean;
  onDayChosen: (day: Date) => void;
  onGoToNow: () => void;
  /** A button has vanished under the focus. */
  onFocusOrphaned: () => void;
}

/** The bar between header and grid. Back leads here first, and from here to the menu. */
export const EpgBarGrosso = memo(function EpgBarGrosso({
  visibleDate,
  showsGoToNow,
  onDayChosen,
  onGoToNow,
  onFocusOrphaned,
}: Props) {
  const {t} = useTranslation();
  const {channelList} = useChannelList();
  const [isFilterOpen, setFilterOpen] = useState(false);
  const [bar, setBar] = useState<FocusParentHandle>();
  const [hasFocus, setHasFocus] = useState(false);
  const {isScreenFocused} = useIsScreenFocused();
  const isStackFocused = useIsStackFocused();
  const isModalVisible = useAnyModalVisible();
  const isMenuFocused = useSTBMenuState()?.hasFocus;
  const hasFilters = areChannelFiltersAvailable();
  const {isEPGFilteringEnabled, oneChannelUIEnabled} = mw.configuration;

  // A ref is enough, since nothing drawn depends on it and the effect below must still read it
  // after the button has gone.
  const isOnGoToNow = useRef(false);
  useLazyEffect(() => {
    if (showsGoToNow || !isOnGoToNow.current) return;
    // Cleared by hand, because a button that is removed may not report its blur. Left true, the
    // next hiding would pull the focus away from wherever it is by then.
    isOnGoToNow.current = false;
    onFocusOrphaned();
  }, [showsGoToNow]);

  useBackPressCapture(
    () => {
      // False leaves the press to others, which is how back gets from the bar to the menu. Before
      // the first date arrives the date button is still a loading one, so the press is then taken
      // only if EPG filtering is enabled.
      if (hasFocus || isModalVisible || isMenuFocused || !(visibleDate || isEPGFilteringEnabled))
        return false;
      bar?.focus();
      return true;
    },
    isScreenFocused && isStackFocused && !isDesktopBrowser,
  );

  return (
    <FocusParent
      onReady={setBar}
      onFocusEnter={() => setHasFocus(true)}
      onFocusEscape={() => setHasFocus(false)}
      enterStrategy="byPriority"
      style={[styles.bar, hasFilters && styles.fromTheEnd]}
      debugName="EpgScreen.bar"
    >
      {visibleDate ? (
        <DateBarItem date={visibleDate} onJumpToDatePress={onDayChosen} />
      ) : (
        <ZelvoButton loading />
      )}
      {showsGoToNow && (
        <ZelvoButton
          text={t('epg.goToNow')}
          icon={{type: IconType.GoToLive, size: icon.xxsmall}}
          onPress={onGoToNow}
          onFocus={() => (isOnGoToNow.current = true)}
          onBlur={() => (isOnGoToNow.current = false)}
          testID="go_to_now_filter_button"
        />
      )}
      {hasFilters && (
        <>
          <ZelvoButton
            text={getFilterButtonLabel(channelList, t)}
            icon={{type: IconType.EPGChannelsFilter, size: icon.xxsmall}}
            style={styles.filter}
            onPress={() => setFilterOpen(true)}
            testID="epg_filter_button"
          />
          <View style={styles.spread} />
        </>
      )}
      {!oneChannelUIEnabled && <ChannelsListsBarItem />}
      <EpgFilterPopupGrosso
        visible={isFilterOpen}
        genres={isEPGFilteringEnabled ? mw.catalog.getChannelsGenres() : []}
        selectedGenre={getSelectedGenre(channelList)}
        channelListType={channelList.type}
        onClose={() => setFilterOpen(false)}
      />
    </FocusParent>
  );
});
