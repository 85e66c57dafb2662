import type {ComponentType, FunctionComponent} from 'react';
import {StyleSheet} from 'react-native';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {FocusLayer, useFocusLayer, useOnStackBlurred} from '@/components/kit/focus';
import {useIsStackScreen} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';

const exitEdges = [Direction.Up];

function ResetLastFocusOnStackBlur() {
  const layer = useFocusLayer();
  useOnStackBlurred(() => layer?.forgetLastFocused(), {debugName: 'ResetLastFocusOnStackBlur'});
  return null;
}

/** Gives a screen its loading boundary and, on big screens, a focus layer that only Up leaves. */
export function withLayer<Props extends object>(
  Screen: ComponentType<Props>,
  name: string,
): FunctionComponent<Props> {
  const WithLayer = (props: Props) => {
    const isPushed = useIsStackScreen();
    const screen = (
      <ZelvoSuspense fullScreen>
        <Screen {...props} />
      </ZelvoSuspense>
    );
    if (!isBigScreen) return screen;
    return (
      <FocusLayer
        style={StyleSheet.absoluteFill}
        trapExitEdges={exitEdges}
        debugName={name}
        rememberLastFocused
        allowStaticLayerFocus
        // What was pressed for it has gone: the next key must reach neither the menu bar nor any other screen.
        waitsForContent={isPushed}
      >
        {screen}
        <ResetLastFocusOnStackBlur />
      </FocusLayer>
    );
  };
  WithLayer.displayName = isBigScreen ? `withLayer(${name})` : name;
  return WithLayer;
}
