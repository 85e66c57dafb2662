/*
 * Describes the checkbox story: a full set of base arguments, and variants that name just the
 * arguments in which they differ.
 */
import type {ComponentProps} from 'react';
import {Checkbox, stylesUpdater} from '@/components/kit/buttons/Checkbox';
import {doNothing} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import {defineStory} from './defineStory';
import {storyContainer} from './storyPieces';

export const checkboxStory = defineStory<ComponentProps<typeof Checkbox>>({
  title: 'Checkbox',
  Component: ({args}) => <Checkbox {...args} style={storyContainer} />,
  // Being a function, it reads the border colour from the current styles at the time of the call,
  // not when the module is loaded.
  getBase: () => ({
    selected: false,
    disabled: false,
    borderColor: stylesUpdater.getStyles().border,
    size: dimensions.icon.xxsmall,
    fill: false,
    onPress: doNothing,
  }),
  variants: {
    default: {},
    selected: {selected: true},
    fill: {fill: true},
    disabled: {disabled: true},
    'disabled fill': {disabled: true, fill: true},
  },
});
