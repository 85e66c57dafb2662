/*
 * Chooses between two back buttons once, when the module loads, and exports the choice under one
 * name, so callers write the same props for either platform. The big-screen one is a themed button
 * that can show a text and a static focus; the other is a bare icon in a pressable area.
 */
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Interactive, type InteractiveProps} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const testID = 'button_back';
const colorUpdater = new StylesUpdater(({button}) => button.primary.background.focused);

interface Props extends InteractiveProps {
  /** On big screens, like `staticallyFocused`. */
  text?: string | undefined;
  staticallyFocused?: boolean | undefined;
}

/**
 * Hands on just the props named here; others that `Interactive` would take, a caller's `testID`
 * included, have no effect on big screens.
 */
const InlineBackButtonGrosso = ({text, staticallyFocused, style, onPress}: Props) => (
  <ZelvoButton
    isCornerIcon
    icon={{type: IconType.BackSTB}}
    theme={ZelvoButtonTheme.Secondary}
    {...{text, staticallyFocused, style, onPress, testID}}
  />
);

/**
 * `text` and `staticallyFocused` are taken out so that they do not reach `Interactive`. The rest
 * is spread last, so a caller's `testID` or `hitSlop` replaces the one set here.
 */
function InlineBackButtonPiccolo({text: _text, staticallyFocused: _focused, ...props}: Props) {
  const color = useStyles(colorUpdater);
  return (
    <Interactive testID={testID} hitSlop={12} {...props}>
      <Icon type={IconType.BackMobile} size={dimensions.backButton.size} color={color} />
    </Interactive>
  );
}

/** The way back among the content of a screen. */
export const InlineBackButton = isBigScreen ? InlineBackButtonGrosso : InlineBackButtonPiccolo;
