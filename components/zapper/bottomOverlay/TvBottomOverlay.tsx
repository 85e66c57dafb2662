/*
 * Lays up to three pages side by side under a row of buttons and slides between them. The shared
 * position holds the sliding offset and the selected state holds the page; moveTo writes both, so
 * each change of page has to go through it. Buttons, the handle given to the owner, a new width, a
 * new starting page and a change of focus all end in moveTo. Presses in the pages come back here
 * or go to the owner, which does the tuning and opens the details.
 */
import {useImperativeHandle, useState, type ReactNode, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View, type GestureResponderHandlers} from 'react-native';
import {useSharedValue, withTiming} from 'react-native-reanimated';
import {areChannelFiltersAvailable} from '@/components/epg/bar/channelFilters';
import {EpgChannelsFilterButton} from '@/components/epg/bar/EpgChannelsFilterButton';
import {EmptyChannelListPopup} from '@/components/epg/shared/EmptyChannelListPopup';
import {ListSpinner} from '@/components/epg/shared/ListSpinner';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {IconType} from '@/components/kit/icons';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {createStyles} from '@/components/kit/styling';
import {
  buttonContainerHeight,
  TvBottomOverlayPage as Page,
} from '@/components/mediadetails/launcher/tvScreenModes';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {DateFormat} from '@/foundation/core/dates';
import {MediaType} from '@/foundation/domain';
import {
  useChangeEffect,
  useFunction,
  useIsScreenFocused,
  useNavigation,
  useScreenInfo,
  useViewSize,
} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {EventsPage, type DaySelection} from '../lists/EventsPage';
import {useEventMoreActions} from '../popups/useEventMoreActions';
import {ChannelsPage} from './ChannelsPage';
import {EpgPage} from './EpgPage';
import {TvBottomOverlayButton} from './TvBottomOverlayButton';

/**
 * Holds translation keys rather than texts, so the labels are looked up at each render and follow
 * the language.
 */
const buttons = {
  [Page.ChannelsGrid]: {textKey: 'zapper.channels', icon: IconType.Channels},
  [Page.OneChannelEpg]: {textKey: 'zapper.events', icon: IconType.Events},
  [Page.EPG]: {textKey: 'zapper.tvGuide', icon: IconType.EpgSidebar},
};

/**
 * The order is the order on screen, from which the offsets are reckoned. The return type promises
 * at least one page, which lets pages[0] serve as the fallback below.
 */
const getPages = (): [Page, ...Page[]] =>
  mw.configuration.oneChannelUIEnabled
    ? [Page.OneChannelEpg, Page.EPG]
    : [Page.ChannelsGrid, Page.OneChannelEpg, Page.EPG];

const styles = createStyles({
  fill: {flex: 1},
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    height: buttonContainerHeight,
  },
  unselected: {opacity: dimensions.opacity.xlow},
  page: {position: 'absolute', height: '100%', overflow: 'hidden'},
});

export interface TvBottomOverlayHandle {
  scrollToEpgPage: () => void;
}

interface TvBottomOverlayProps extends DaySelection {
  ref?: Ref<TvBottomOverlayHandle> | undefined;
  /** Of one page. */
  screenWidth: number;
  datePickerItemWidthRatio: number;
  channels: readonly ChannelObject[];
  currentChannel?: ChannelObject | null | undefined;
  currentEvent?: EventObject | null | undefined;
  loading?: boolean | undefined;
  /** Where each visit of the screen starts. */
  page?: Page | undefined;
  onPageChange?: ((page: Page) => void) | undefined;
  contentLocation?: ContentLocation | undefined;
  /** Of the video above: the row of buttons drags it. */
  responder?: GestureResponderHandlers | undefined;
  tuneChannel: (channel: ChannelObject) => unknown;
  tuneEvent: (event: EventObject) => unknown;
  openEventDetail: (event: EventObject) => void;
  showEpg?: (() => void) | undefined;
}

/** What stands under the video of an upright phone or tablet: the channels, the events of one, and the guide. */
export function TvBottomOverlay({
  ref,
  screenWidth,
  datePickerItemWidthRatio,
  channels,
  currentChannel,
  currentEvent,
  loading,
  page,
  onPageChange,
  contentLocation,
  responder,
  dates,
  selectedDateIndex,
  setSelectedDateIndex,
  tuneChannel,
  tuneEvent,
  openEventDetail,
  showEpg,
}: TvBottomOverlayProps) {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const {orientation} = useScreenInfo();
  const {isScreenFocused} = useIsScreenFocused();
  const [{height}, onPagerLayout] = useViewSize();
  // Read once for each mount, so the page indices, and with them the offsets, stay fixed while the
  // overlay lives.
  const [pages] = useState(getPages);
  // A page that is not on offer, such as the channel grid in the one-channel configuration, gives
  // way to the first one.
  const initialPage = page !== undefined && pages.includes(page) ? page : pages[0];
  const [selected, setSelected] = useState(initialPage);
  // With a width of 390 and three pages, the guide lies at 2 * 390 = 780 and the position for it
  // is -780; with two pages it lies at 390.
  const offsetOf = (target: Page) => pages.indexOf(target) * screenWidth;
  const position = useSharedValue(-offsetOf(initialPage));

  // The selection changes at once while the pages still glide, so the button lights up and a
  // deferred page may mount before the movement ends.
  const moveTo = useFunction((target: Page, animated = true) => {
    const to = -offsetOf(target);
    position.set(animated ? withTiming(to, {duration: dimensions.scrollAnimationDuration}) : to);
    setSelected(target);
  });
  const scrollToEpgPage = useFunction(() => moveTo(Page.EPG));
  useImperativeHandle(ref, () => ({scrollToEpgPage}), [scrollToEpgPage]);
  useChangeEffect(() => onPageChange?.(selected), [selected]);
  // The offsets are multiples of the width, so after a rotation or a resize the old position would
  // fall between two pages. It jumps, as the user has not changed the page.
  useChangeEffect(() => moveTo(selected, false), [screenWidth]);
  // Makes `page` a starting point and not a controlled value: the overlay returns to it when it
  // changes or when the focus comes or goes, whatever the user had selected in between.
  useChangeEffect(() => moveTo(initialPage, false), [initialPage, isScreenFocused]);

  // Serves the rows of the guide: openMoreActions goes to EpgPage, and the popup is drawn at the
  // end of the overlay, outside the sliding pages, which clip what overflows them.
  const {openMoreActions, moreActionsPopup} = useEventMoreActions({
    openEventDetail,
    showEpg,
    tuneEvent,
    showEpgAction: false,
  });
  // For presses in the guide. An event on air tunes to its channel, and one that is past or still
  // to come opens its details. If the catalogue does not know the channel of an event on air, the
  // press does nothing.
  const onEventPress = useFunction((event: EventObject) => {
    const channel = mw.catalog.getChannelById(event.channelId);
    if (!isOnAir(event)) openMediaDetails(navigation, event.id, MediaType.Event, contentLocation);
    else if (channel) tuneChannel(channel);
  });

  // An element is made for each page, but only those in `pages` are drawn. The events' condition
  // also holds when the guide is selected, because their page lies between the grid and the guide
  // and slides past on the way; the guide itself waits until it is selected.
  const contents: Record<Page, ReactNode> = {
    [Page.ChannelsGrid]: <ChannelsPage {...{channels, currentChannel, tuneChannel}} />,
    [Page.OneChannelEpg]: (
      <DeferredMount until={selected !== Page.ChannelsGrid}>
        <EventsPage
          {...{dates, selectedDateIndex, setSelectedDateIndex, tuneEvent, openEventDetail}}
          dateFormat={DateFormat.Medium}
          itemWidthRatio={datePickerItemWidthRatio}
          channel={currentChannel}
          tunedEvent={currentEvent}
          showEpg={scrollToEpgPage}
        />
      </DeferredMount>
    ),
    [Page.EPG]: (
      <DeferredMount until={selected === Page.EPG}>
        <EpgPage
          {...{channels, currentChannel, onEventPress}}
          width={screenWidth}
          onEventMorePress={openMoreActions}
        />
      </DeferredMount>
    ),
  };

  // The filter button goes with the grid and the guide, which list many channels, and is left out
  // in landscape. The popup for an empty list waits for the end of loading, since until then an
  // empty list may only mean that the channels have not arrived.
  return (
    <View style={styles.fill}>
      <View style={styles.buttons} {...responder}>
        {pages.map(each => (
          <View key={each} style={each !== selected && styles.unselected}>
            <TvBottomOverlayButton
              text={t(buttons[each].textKey)}
              iconType={buttons[each].icon}
              onPress={() => moveTo(each)}
            />
          </View>
        ))}
      </View>
      <View style={styles.fill} onLayout={onPagerLayout}>
        <ReanimatedScrollContainer
          positionX={position}
          size={{width: pages.length * screenWidth, height}}
          style={StyleSheet.absoluteFill}
        >
          {pages.map(each => (
            <View key={each} style={[styles.page, {start: offsetOf(each), width: screenWidth}]}>
              {contents[each]}
            </View>
          ))}
        </ReanimatedScrollContainer>
        {loading && <ListSpinner />}
      </View>
      {moreActionsPopup}
      {areChannelFiltersAvailable() && selected !== Page.OneChannelEpg && !orientation.isLandscape && (
        <EpgChannelsFilterButton />
      )}
      {!loading && <EmptyChannelListPopup channels={channels} />}
    </View>
  );
}
