/*
 * Turns the props of a popup into props for its buttons. The list of actions is filtered, matched
 * with labels and handlers, and wrapped so that a press first reports the closing. The hook also
 * remembers which button had the focus last, and gives that one the menu's ref and its focus
 * priority.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {useScreenInfo} from '@/foundation/hooks';
import {isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors, useLocalized} from '@/i18n';
import {getInitialKey, PopupAction, popupButtonKeys, popupNegativeActions} from './PopupAction';
import type {PopupProps} from './PopupProps';

const {small} = dimensions.margins;

const styles = createStyles({
  button: {
    minWidth: dimensions.popup.button.width,
    marginHorizontal: small,
    ...((isPhone || isTablet) && {marginVertical: small}),
  },
  fullWidth: {alignSelf: 'stretch'},
});

interface PopupButton extends ZelvoButtonProps {
  key: string;
  highlighted: boolean;
}

/** Whatever ends the popup tells `onClose` first; one function given for both is called once. */
export const usePopupEnd =
  ({onClose}: Pick<PopupProps, 'onClose'>) =>
  (handler: (() => void) | undefined) =>
  (): void => {
    onClose?.();
    // With separate functions a press runs `onClose` and then the handler. When both are one
    // function, it has already run above.
    if (handler !== onClose) handler?.();
  };

/** The buttons of the actions; none when the caller draws them. */
export function usePopupButtons(props: PopupProps): PopupButton[] {
  const {actions = popupNegativeActions, highlightedAction = PopupAction.POSITIVE} = props;
  const {menuRef, menuHasPreferredFocus = false, focusPositiveAction = false} = props;
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const {orientation} = useScreenInfo();
  const end = usePopupEnd(props);
  const list = typeof actions === 'function' ? [] : actions;
  // Worked out on the first render only; later changes of the actions do not move it, but focusing
  // a button does.
  const [focusedKey, setFocusedKey] = useState(() => getInitialKey(list, focusPositiveAction));

  const translate = (text: string) => t(text, {postProcess: PostProcessors.ToUpperCase});
  const choices = {
    [PopupAction.NEGATIVE]: {label: props.negativeLabel ?? translate('common.cancel'), run: props.onNegative},
    [PopupAction.POSITIVE]: {label: props.positiveLabel ?? translate('common.ok'), run: props.onPositive},
    [PopupAction.NEUTRAL]: {label: props.neutralLabel, run: props.onNeutral},
  };
  // Filtering comes before numbering, so `menuButtonDisabled` and `menuButtonLoading` count the
  // buttons shown. For neutral, negative, positive without a neutral label, index 0 is the
  // negative one.
  return list
    .filter(action => action !== PopupAction.NEUTRAL || props.neutralLabel)
    .map((action, index) => {
      const key = popupButtonKeys[action];
      const {label = '', run} = choices[action];
      const isFocused = key === focusedKey;
      return {
        key,
        text: toUpperCase(label),
        highlighted: action === highlightedAction,
        disabled: props.menuButtonDisabled?.[index],
        loading: props.menuButtonLoading?.[index],
        style: [styles.button, props.menuButtonStyle, isPhone && orientation.isPortrait && styles.fullWidth],
        ref: isFocused ? menuRef : undefined,
        focusPriority: isFocused && menuHasPreferredFocus ? 1 : 0,
        onPress: end(run),
        // Keeps the ref and the priority with the button last focused, so a return to the menu can
        // lead there.
        onFocus: () => setFocusedKey(key),
      };
    });
}
