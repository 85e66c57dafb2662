/*
 * Draws a gallery of buttons from tables of props. The states are crossed with the themes, then
 * the sizes with the themes, and last come single variants, checkboxes and a short list. Themes
 * and sizes are read with Object.values, so a new value gets its samples without a change here.
 * The component keeps no state of its own, and pressing a checkbox does nothing.
 */
import {View} from 'react-native';
import {
  ButtonSize,
  Checkbox,
  IconPosition,
  ZelvoButton,
  ZelvoButtonTheme,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {ListItem} from '@/components/kit/lists/basic';
import {MiniProgressBar} from '@/components/kit/media';
import {useStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {lookStyles} from './lookStyles';
import {Sample} from './Sample';
import type {Samples} from './samples';

/**
 * Primary serves below just as the name of the last button sample; the variants there that give no
 * theme get the button's own default.
 */
const {Icon, Primary, Tertiary} = ZelvoButtonTheme;
const play = {type: IconType.Play};

/**
 * These props are spread after theme, text and icon, so an entry that sets one of those would
 * replace it. The first two set staticallyFocused outright, while the other three leave it unset.
 */
const states: Record<string, ZelvoButtonProps> = {
  focused: {staticallyFocused: true},
  unfocused: {staticallyFocused: false},
  selected: {isSelected: true},
  disabled: {disabled: true},
  loading: {loading: true},
};

/** Each theme in all its states, then what a button may hold. */
export function Buttons({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  const text = texts.trailer;
  // Built on render because the entries take their words from texts. The entries right and filled
  // copy play before adding to it, so the object shared with the other buttons stays unchanged.
  const variants: Record<string, ZelvoButtonProps> = {
    special: {text, useSpecialPrimaryStyling: true},
    corner: {text: texts.watchList, icon: play, isCornerIcon: true},
    right: {text, icon: {...play, position: IconPosition.RIGHT}},
    arrow: {text, icon: play, theme: Tertiary, specialIcon: true},
    long: {text: texts.title, style: {maxWidth: 220}},
    filled: {theme: Icon, icon: {...play, filled: true}},
  };
  // With five states, each theme gets a row of five buttons. The list takes at most three tiles,
  // selects the first, and uses the titles as keys, so those titles must differ.
  return (
    <>
      {Object.values(ZelvoButtonTheme).map(theme => (
        <Sample key={theme} name={theme}>
          <View style={styles.states}>
            {Object.entries(states).map(([state, props]) => (
              <ZelvoButton key={state} theme={theme} text={text} icon={play} {...props} />
            ))}
          </View>
        </Sample>
      ))}
      {Object.values(ButtonSize).map(size => (
        <Sample key={size} name={size}>
          <View style={styles.states}>
            {Object.values(ZelvoButtonTheme).map(theme => (
              <ZelvoButton key={theme} size={size} theme={theme} text={text} icon={play} />
            ))}
          </View>
        </Sample>
      ))}
      <Sample name={Primary}>
        <View style={styles.states}>
          {Object.entries(variants).map(([name, props]) => (
            <ZelvoButton key={name} {...props} />
          ))}
          <Checkbox selected onPress={doNothing} />
          <Checkbox onPress={doNothing} />
          <Checkbox selected disabled onPress={doNothing} />
        </View>
      </Sample>
      <Sample name="list">
        <View style={styles.menu}>
          {texts.tiles.slice(0, 3).map(({title}, index) => (
            <ListItem
              key={title}
              id={title}
              label={title}
              leftIcon={IconType.TimeSettings}
              rightIcon={IconType.ArrowRight}
              selected={index === 0}
            />
          ))}
          <MiniProgressBar progress={0.4} />
        </View>
      </Sample>
    </>
  );
}
