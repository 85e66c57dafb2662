/*
 * Shows a popup with groups of option buttons, laid out for touch. The container takes the full
 * screen width and pads itself by an inset from the safe area or the theme's padding. While
 * loading it holds just a spinner; afterwards an info line, a row of icons, the sections and the
 * caller's children follow one another. SelectionSections lays out the buttons and passes
 * onButtonsReady on, and until useButtonsReady says so the container can be kept transparent.
 */
import {memo} from 'react';
import {ActivityIndicator, View} from 'react-native';
import {Popup} from '@/components/kit/popups';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {TileIconsRow} from '@/components/kit/tiles';
import {useSafeAreaInsetsFixed, useScreenInfo} from '@/foundation/hooks';
import {isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SelectionPopupProps} from './SelectionPopupProps';
import {selectionPopupStylesUpdater} from './selectionPopupStyles';
import {SelectionSections} from './SelectionSections';
import {useButtonsReady} from './useButtonsReady';

const {margins, popup} = dimensions;
/**
 * Floor for the button width in a grid: with columnCount set, a buttonWidth of 60 becomes 90 and
 * one of 120 stays. Without columnCount the width passes through unchanged.
 */
const smallestGridButton = 90;

/** What keeps clear of a notch, which lies at one side of a screen that is turned. */
function useInset(isLandscape: boolean): number {
  const {left, right} = useSafeAreaInsetsFixed();
  // Taking the larger side gives the same value whichever way the device is turned: 44 and 0 give
  // 44. Upright, or when both insets are 0, the expression falls through to popup.padding.
  return (isLandscape && Math.max(left, right)) || popup.padding;
}

/** For the finger. */
export const SelectionPopupPiccolo = memo(function SelectionPopupPiccolo({
  visible,
  title,
  info,
  sections,
  onClose,
  popupProps,
  columnCount,
  buttonWidth,
  buttonHeight,
  buttonMargin = margins.medium,
  columnStyle,
  centerFirstRow,
  shouldWaitForButtons = true,
  loading = false,
  activityIndicatorStyle,
  mediaIcons,
  children,
}: SelectionPopupProps) {
  const styles = useStyles(selectionPopupStylesUpdater);
  const {isReady, onButtonsReady} = useButtonsReady(visible);
  const {size, orientation} = useScreenInfo();
  const inset = useInset(orientation.isLandscape);
  // Half a large margin on either side puts neighbours a full large margin apart; an upright phone
  // without columnCount gets none. SelectionSections drops this style once it has real columns, so
  // columnCount counts here only while buttonWidth is missing or 0.
  const isSpaced = columnCount !== undefined || isTablet || orientation.isLandscape;
  // The order of props matters: popupProps is spread last, so a containerStyle in it replaces the
  // whole style, including the zero opacity used for waiting. The widest button is the screen less
  // two insets, so 390 with an inset of 20 gives 350.
  return (
    <Popup
      visible={visible}
      title={loading ? '' : title}
      onClose={onClose}
      actionsSeparator
      scrollable
      containerStyle={
        shouldWaitForButtons && !isReady
          ? styles.waiting
          : {paddingVertical: inset, width: size.width, marginTop: isPhone ? margins.xxxLarge : 0}
      }
      {...popupProps}
    >
      {loading ? (
        <ActivityIndicator color={styles.indicatorColor} style={[styles.indicator, activityIndicatorStyle]} />
      ) : (
        <>
          <View style={columnStyle}>
            {info ? (
              <ZelvoText textType={TextType.Callout} style={styles.info}>
                {info}
              </ZelvoText>
            ) : null}
            {mediaIcons && <TileIconsRow mediaIcons={mediaIcons} style={styles.mediaIcons} />}
            <SelectionSections
              {...{sections, columnCount, buttonHeight, buttonMargin, centerFirstRow, onButtonsReady}}
              buttonWidth={
                columnCount && buttonWidth ? Math.max(buttonWidth, smallestGridButton) : buttonWidth
              }
              buttonMaxWidth={Math.round(size.width - 2 * inset)}
              buttonStyle={{marginHorizontal: isSpaced ? margins.large / 2 : 0, marginBottom: buttonMargin}}
              titleType={TextType.OptionsTexts}
              getRowStyle={(_section, isLast) => ({
                width: '100%',
                marginTop: buttonMargin,
                marginBottom: isLast ? 0 : buttonMargin,
              })}
              wrapSection={({containerStyle}, _index, content) => (
                <View style={containerStyle}>{content}</View>
              )}
            />
          </View>
          {children}
        </>
      )}
    </Popup>
  );
});
SelectionPopupPiccolo.displayName = 'SelectionPopup';
