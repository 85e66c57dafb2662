import {createNavigatorFactory, type ParamListBase, type RouteProp} from '@react-navigation/native';
import type {ComponentType, ReactNode} from 'react';
import type {ScreenProps} from '@/components/navigation/routeParams';

type Props = {name: string; initialParams?: object | undefined} & (
  | {component: ComponentType<Omit<ScreenProps, 'screen'>>}
  | {children: (props: {route: RouteProp<ParamListBase>}) => ReactNode}
);

/** Declares a route to the library's navigation builder; the factory hands out the same one for all navigators. */
export const {Screen}: {Screen: ComponentType<Props>} = createNavigatorFactory(() => null)();
