import type {NavigationProp, ParamListBase} from '@react-navigation/native';
import {useNavigation} from '@/foundation/hooks';

type Navigation = NavigationProp<ParamListBase>;

function getRoot(navigation: Navigation): Navigation {
  const parent = navigation.getParent<Navigation | undefined>();
  return parent ? getRoot(parent) : navigation;
}

/** For a screen that a link may have opened, with nothing beneath it to go back to. */
export function useLinkedScreenExits() {
  const navigation = useNavigation();
  const openFirstScreen = () => {
    const root = navigation && getRoot(navigation);
    const first = root?.getState().routeNames[0];
    if (first) root?.navigate(first);
  };
  const exit = () => (navigation?.canGoBack() ? navigation.goBack() : openFirstScreen());
  const onBackPress = () => {
    exit();
    return true;
  };
  return {exit, onBackPress, openFirstScreen};
}
