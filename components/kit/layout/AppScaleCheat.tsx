import {createContext, useContext, useMemo, type ComponentType, type ReactNode} from 'react';
import {View, type ViewStyle} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';
import {useRtl, useScreenInfo} from '@/foundation/hooks';
import {isNonMobileWeb} from '@/foundation/platform';
import {getBaseSize} from '@/foundation/ui/screen';

export const AppScaleContext = createContext({scale: 1});

/** Pixels of the page for each point of the layout: pointer positions are divided by it. */
export const useAppScale = (): number => useContext(AppScaleContext).scale;

/** In the browsers of big screens, lays the application out for one width and scales it to the window. */
export function AppScaleCheat({children}: {children?: ReactNode}) {
  const {width, height, scale} = getBaseSize(useScreenInfo().trueSize);
  const side = useRtl() ? 'right' : 'left';
  const value = useMemo(() => ({scale: isNonMobileWeb ? scale : 1}), [scale]);
  const scaled: ViewStyle = {
    position: 'absolute',
    top: 0,
    [side]: 0,
    width,
    height,
    minHeight: height,
    maxHeight: height,
    transform: [{scale}],
    transformOrigin: `${side} top`,
  };

  return (
    <AppScaleContext value={value}>
      <View style={isNonMobileWeb ? scaled : defaultStyles.flex1}>{children}</View>
    </AppScaleContext>
  );
}
AppScaleCheat.displayName = 'AppScaleCheat';

export function withAppScaleCheat<Props extends object>(Component: ComponentType<Props>) {
  const Scaled = (props: Props) => (
    <AppScaleCheat>
      <Component {...props} />
    </AppScaleCheat>
  );
  Scaled.displayName = `withAppScaleCheat(${Component.displayName ?? Component.name})`;
  return Scaled;
}
