/*
 * Shows a toggle that can really be switched. The story holds the value and flips it on each
 * press, while the size, border and colours come from the args, whose defaults are read from the
 * app's dimensions and palette.
 */
import {useState, type ComponentProps} from 'react';
import {View} from 'react-native';
import {dynamicStylesUpdater, Toggle} from '@/components/kit/selectors/Toggle';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {defineStory} from './defineStory';
import {storyContainer} from './storyPieces';

/**
 * The value belongs to the story's state; active only says where it starts.
 */
type Args = Omit<ComponentProps<typeof Toggle>, 'value'> & {active?: boolean};

function ToggleStory({args: {active = false, ...toggle}}: {args: Args}) {
  // Read at mount only, so a later change of active does not move the toggle.
  const [value, setValue] = useState(active);
  return (
    <View style={storyContainer}>
      <Toggle {...toggle} value={value} onPress={() => setValue(!value)} />
    </View>
  );
}

export const toggleStory = defineStory<Args>({
  title: 'Toggle',
  Component: ToggleStory,
  controls: {activeColor: {kind: 'color'}, inactiveColor: {kind: 'color'}, knobColor: {kind: 'color'}},
  // A function, so that the colours are read when the story opens and not when the module loads.
  getBase: () => {
    // The focused border width is used on big screens only; elsewhere the border is 0.
    const {height, width, focused} = dimensions.toggleSwitch;
    const colors = dynamicStylesUpdater.getStyles();
    return {
      height,
      width,
      borderWidth: isBigScreen ? focused.borderWidth : 0,
      disabled: false,
      activeColor: colors.toggleActiveColor,
      inactiveColor: colors.toggleInactiveColor,
      knobColor: colors.toggleKnobColor,
    };
  },
  variants: {Default: {}, Disabled: {disabled: true}, Active: {active: true}},
});
