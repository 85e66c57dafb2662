/*
 * Names the navigation container's ref type for routes with untyped parameters.
 */
import type {NavigationContainerRefWithCurrent, ParamListBase} from '@react-navigation/native';

export type NavigationRef = NavigationContainerRefWithCurrent<ParamListBase>;
