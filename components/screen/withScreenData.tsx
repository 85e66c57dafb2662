import type {ComponentType, FunctionComponent} from 'react';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';

/** Hands a screen the record of the menu item that it stands for. */
export function withScreenData<Props extends object>(
  Screen: ComponentType<Props & {screen: NavigationScreen | undefined}>,
  name: string,
  screen: NavigationScreen | undefined,
): FunctionComponent<Props> {
  const WithScreenData = (props: Props) => <Screen {...props} screen={screen} />;
  WithScreenData.displayName = `withScreenData(${name})`;
  return WithScreenData;
}
