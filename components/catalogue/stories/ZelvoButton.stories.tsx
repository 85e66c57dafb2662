/*
 * Shows one button for each theme in a scrolling list, all drawn from the same args. The story
 * takes out the args that need translating, such as the icon parts and the gradient ends, and
 * builds the button's props from them. The remaining args pass through unchanged.
 */
import {ScrollView} from 'react-native';
import {
  ButtonSize,
  buttonStylesUpdater,
  IconPosition,
  ZelvoButton,
  ZelvoButtonTheme,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {dimensions} from '@/foundation/ui/dimensions';
import {defineStory} from './defineStory';
import {storyContainer} from './storyPieces';

/**
 * Replaces the button's icon prop with separate parts, so that each part can have a simple
 * control; AllThemes puts them together again.
 */
interface Args extends Omit<ZelvoButtonProps, 'icon'> {
  gradientStart: string;
  gradientEnd: string;
  focused: boolean;
  withLongText: boolean;
  /**
   * Undefined leaves the choice to the theme.
   */
  icon: IconType | undefined;
  /**
   * Undefined keeps the button's own icon size, because overrideSize is then false.
   */
  iconSize: number | undefined;
  iconPosition: IconPosition;
}

function AllThemes({args}: {args: Args}) {
  const {gradientStart, gradientEnd, focused, withLongText, icon, iconSize, iconPosition, ...button} = args;
  const renderButton = (theme: ZelvoButtonTheme) => {
    // A chosen icon applies to each theme. Without one, the Icon theme still gets Warning, and the
    // others get no icon.
    const type = icon ?? (theme === ZelvoButtonTheme.Icon ? IconType.Warning : undefined);
    // The theme name is the label. For long text it is repeated 25 times, each followed by a
    // space, and trim removes the last one. The computed props follow the spread, so they win over
    // args of the same name.
    return (
      <ZelvoButton
        key={theme}
        {...button}
        theme={theme}
        staticallyFocused={focused}
        icon={type && {type, position: iconPosition, overrideSize: iconSize !== undefined, size: iconSize}}
        text={`${theme} `.repeat(withLongText ? 25 : 1).trim()}
        gradient={{start: gradientStart, stop: gradientEnd}}
        style={[storyContainer, {maxWidth: '100%'}]}
      />
    );
  };
  return <ScrollView>{Object.values(ZelvoButtonTheme).map(renderButton)}</ScrollView>;
}

export const zelvoButtonStory = defineStory<Args>({
  title: 'ZelvoButton',
  Component: AllThemes,
  controls: {
    gradientStart: {kind: 'color'},
    gradientEnd: {kind: 'color'},
    icon: {kind: 'select', options: [undefined, ...new Set(Object.values(IconType))]},
    iconSize: {kind: 'select', options: [undefined, ...new Set(Object.values(dimensions.icon))]},
    iconPosition: {kind: 'radio', options: Object.values(IconPosition)},
    size: {kind: 'radio', options: [undefined, ...Object.values(ButtonSize)]},
  },
  // The palette is read here, when the story opens. The palette's gradientStop becomes gradientEnd
  // in the args and goes back to the button as stop.
  getBase: () => ({
    gradientStart: buttonStylesUpdater.getStyles().gradientStart,
    gradientEnd: buttonStylesUpdater.getStyles().gradientStop,
    focused: false,
    isSelected: false,
    disabled: false,
    isCornerIcon: false,
    specialIcon: false,
    withLongText: false,
    useSpecialPrimaryStyling: false,
    icon: undefined,
    iconSize: undefined,
    iconPosition: IconPosition.RIGHT,
  }),
  variants: {
    Default: {},
    Focused: {focused: true},
    Selected: {isSelected: true},
    Disabled: {disabled: true},
    'With icon': {icon: IconType.Warning},
    'With long text': {withLongText: true},
  },
});
