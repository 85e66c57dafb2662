import {useNavigationBuilder} from '@react-navigation/native';
import {memo, useMemo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {isWeb} from '@/foundation/platform';
import {getRoutesStackForRoute} from '@/screens/routes/getScreenForRoute';
import {ReturningStackRouter} from './routers';
import {Screen} from './Screen';

// A covered screen keeps its layout and its scroll positions. The toolkit's types do not know the browser's way.
const unseen: object = isWeb ? {visibility: 'hidden'} : {opacity: 0};
const styles = createStyles({
  card: {...StyleSheet.absoluteFill, overflow: 'hidden'},
  covered: {...unseen, pointerEvents: 'none'},
});

interface Props {
  rootRoute: string;
  screens: readonly NavigationScreen[];
  /** Every screen of the stack starts with them. */
  initialParams: object;
  /** Drawn over a screen that lies above another one. */
  renderBackButton?: ((goBack: () => void) => ReactNode) | undefined;
}

/** The screens of one tab; the one on top is shown. */
export const StackNavigator = memo(function StackNavigator({
  rootRoute,
  screens,
  initialParams,
  renderBackButton,
}: Props) {
  const children = useMemo(
    () =>
      getRoutesStackForRoute(rootRoute, screens).map(({route, component}) => (
        <Screen key={route} name={route} {...{component, initialParams}} />
      )),
    [rootRoute, screens, initialParams],
  );
  const {state, descriptors, navigation, NavigationContent} = useNavigationBuilder(ReturningStackRouter, {
    children,
    initialRouteName: rootRoute,
  });
  return (
    <NavigationContent>
      {state.routes.map(({key}, index) => (
        <View
          key={key}
          aria-hidden={index < state.index}
          style={[styles.card, index < state.index && styles.covered]}
        >
          {descriptors[key]?.render()}
        </View>
      ))}
      {state.index > 0 && renderBackButton?.(navigation.goBack)}
    </NavigationContent>
  );
});
