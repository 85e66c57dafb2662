/*
 * Adds the height of the guide's filter button to the room kept free under a list, but only while
 * that button counts as present.
 */
import {areChannelFiltersAvailable} from '@/components/epg/bar/channelFilters';
import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {defaultButtonSize, getButtonSizeStyle} from '@/components/kit/buttons/buttonSizes';
import {useExtraBottomHeight} from '@/components/kit/contexts/bottomRoom';
import {useIsChromecastFloatingButtonVisible} from '@/components/kit/contexts/ChromecastContext';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Worked out once, when the module loads: the button's height with its margin above and below.
 */
const filterButtonRoom =
  getButtonSizeStyle(defaultButtonSize(ZelvoButtonTheme.Primary)).height +
  2 * dimensions.channelsFilterButton.marginVertical;

/** The room under a list's last row, for the tab bar and the filter button above it. */
export function useExtraBottomHeightWithEpgFilterButton(): number {
  const isCastButtonVisible = useIsChromecastFloatingButtonVisible();
  // A visible cast button or missing filters give 0, which leaves just what useExtraBottomHeight
  // reserves by itself.
  return useExtraBottomHeight(areChannelFiltersAvailable() && !isCastButtonVisible ? filterButtonRoom : 0);
}
