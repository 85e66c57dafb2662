import {NavigationContext} from '@react-navigation/native';
import {useContext} from 'react';
import {useFunction} from '@/foundation/hooks';
import {useIsRenderedOffScreen} from '@/foundation/hooks/OffScreenView';

/** Tells at any moment whether another screen is in front; unlike a state it draws nothing anew. */
export const useNavigationBlurReader = (): (() => boolean) => {
  const navigation = useContext(NavigationContext);
  const isRenderedOffScreen = useIsRenderedOffScreen();
  return useFunction(() => navigation !== undefined && !navigation.isFocused() && !isRenderedOffScreen);
};
