/*
 * Gives the wizard's steps a common popup and works out the buttons of the card steps. Closing the
 * modal does the same as the negative button.
 */
import {useScreenInfo} from '@/components/kit/contexts';
import {Popup, PopupAction, type PopupProps} from '@/components/kit/popups';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Space on either side of the content; the popup's width adds it twice.
 */
const stepMargin = dimensions.margins.xxLarge + dimensions.margins.large;

/** Phones have the positive button first. */
export function getCardActions({positiveDisabled = false, negativeDisabled = false}) {
  const disabled = {[PopupAction.POSITIVE]: positiveDisabled, [PopupAction.NEGATIVE]: negativeDisabled};
  const actions = isPhone
    ? ([PopupAction.POSITIVE, PopupAction.NEGATIVE] as const)
    : ([PopupAction.NEGATIVE, PopupAction.POSITIVE] as const);
  // The flags must follow the order of the actions. With only the positive button disabled, phones
  // get [true, false] and other devices [false, true].
  return {actions, menuButtonDisabled: actions.map(action => disabled[action])};
}

interface Props extends Omit<PopupProps, 'visible' | 'width' | 'onClose' | 'onModalClose'> {
  /** On big screens. */
  contentWidth: number;
}

/** A step of the wizard; Back is its negative button. */
export function WizardPopup({contentWidth, ...props}: Props) {
  const {isPortrait} = useScreenInfo().orientation;
  return (
    <Popup
      visible
      menuHasPreferredFocus
      width={isBigScreen ? contentWidth + 2 * stepMargin : undefined}
      menuButtonStyle={{minWidth: isTablet && isPortrait ? 216 : 238}}
      onModalClose={props.onNegative}
      {...props}
    />
  );
}
