import {createPhoneMenu} from '@/components/navigation/builtInScreens';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';

const maxPhoneButtons = 5;

/** A phone has room for five buttons: with more screens than that, the last one opens the list of all. */
export const getTabButtons = (
  visible: readonly NavigationScreen[],
  isPhone: boolean,
  menuTitle: string,
): readonly NavigationScreen[] =>
  isPhone && visible.length > maxPhoneButtons
    ? [...visible.slice(0, maxPhoneButtons - 1), createPhoneMenu(menuTitle)]
    : visible;
