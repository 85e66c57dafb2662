/*
 * A stand-alone navigation object for tests that reports focus, has no parent and never calls its
 * listeners. The navigate mock is shared, so its calls add up across tests until it is reset.
 */
import type {NavigationProp, ParamListBase} from '@react-navigation/native';
import {vi} from 'vitest';
import {fake} from '@/testing/fake';

export const navigate = vi.fn();

const members: object = {
  navigate,
  isFocused: () => true,
  addListener: () => () => {},
  getParent: () => undefined,
};

/** Of a screen that is in front. */
export const focusedNavigation = fake<NavigationProp<ParamListBase>>(members);
