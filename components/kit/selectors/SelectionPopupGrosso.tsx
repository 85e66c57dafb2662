/*
 * Shows sections of buttons in a popup, or an activity indicator while the options load. The
 * sections are drawn by SelectionSections, which is given the sizes, the margins and a wrapper
 * that puts each section into a focus group of its own. It also receives the callback from
 * useButtonsReady, and until the flag from that hook is set the popup has the waiting style,
 * unless the owner turned this off.
 */
import {memo} from 'react';
import {ActivityIndicator, View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {Popup} from '@/components/kit/popups';
import {createStyles, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import type {SelectionPopupProps} from './SelectionPopupProps';
import {selectionPopupStylesUpdater} from './selectionPopupStyles';
import {SelectionSections} from './SelectionSections';
import {useButtonsReady} from './useButtonsReady';

const {margins, popup} = dimensions;
/**
 * Caps a button at half the popup's width, rounded down: 995 would give 497.
 */
const buttonMaxWidth = Math.floor(popup.width / 2);
const {section: sectionStyle} = createStyles({section: {alignSelf: 'stretch'}});

/** For the remote control. */
export const SelectionPopupGrosso = memo(function SelectionPopupGrosso({
  visible,
  title,
  info,
  sections,
  onClose,
  popupProps,
  columnCount,
  buttonWidth = popup.button.width,
  buttonHeight,
  buttonMargin = margins.small,
  columnStyle,
  centerFirstRow,
  shouldWaitForButtons = true,
  loading = false,
  activityIndicatorStyle,
  children,
}: SelectionPopupProps) {
  const styles = useStyles(selectionPopupStylesUpdater);
  const {isReady, onButtonsReady} = useButtonsReady(visible);
  // The popup's key changes with `loading`, so React mounts a new Popup instead of updating the
  // old one. `popupProps` is spread last: a title, onClose or containerStyle in it replaces the
  // one set here, including the waiting style.
  return (
    <Popup
      // While it loads "Cancel" has the focus: the options then take it as if they had been there.
      key={String(loading)}
      visible={visible}
      title={loading ? '' : title}
      onClose={onClose}
      containerStyle={shouldWaitForButtons && !isReady && styles.waiting}
      {...popupProps}
    >
      {loading ? (
        <ActivityIndicator color={styles.indicatorColor} style={[styles.indicator, activityIndicatorStyle]} />
      ) : (
        <FocusParent enterStrategy="byPriority" debugName="SelectionPopup.container">
          <View style={columnStyle}>
            {info ? (
              <ZelvoText textType={TextType.Callout} style={styles.info}>
                {info}
              </ZelvoText>
            ) : null}
            <SelectionSections
              {...{sections, columnCount, buttonWidth, buttonHeight, buttonMargin, buttonMaxWidth}}
              {...{centerFirstRow, onButtonsReady}}
              buttonStyle={{marginEnd: buttonMargin, marginBottom: buttonMargin}}
              titleType={TextType.Callout}
              getRowStyle={section => [
                {
                  marginTop: buttonMargin,
                  marginStart: buttonMargin,
                  marginBottom: buttonMargin + margins.xxLarge,
                },
                section.containerStyle,
              ]}
              wrapSection={(_section, index, content) => (
                <FocusParent
                  rememberLastFocused
                  focusPriority={1}
                  debugName={`SelectionPopup.${index}`}
                  style={sectionStyle}
                >
                  {content}
                </FocusParent>
              )}
            />
          </View>
          {children}
        </FocusParent>
      )}
    </Popup>
  );
});
// Replaces the function's own name, so developer tools show the name without the platform's
// suffix.
SelectionPopupGrosso.displayName = 'SelectionPopup';
