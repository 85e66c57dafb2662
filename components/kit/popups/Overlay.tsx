/*
 * Lays a shade around its content and reports presses that miss the content. Two press areas are
 * nested: the outer one calls onClickAway, the inner one takes presses on the content and does
 * nothing with them. The kind of area is chosen once, when the module loads.
 */
import type {ComponentProps, MouseEvent, ReactNode} from 'react';
import {TouchableOpacity, View} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {isDesktopBrowser, isMobile, isWebOS} from '@/foundation/platform';

interface PressAreaProps {
  testID: string;
  style: {flexGrow?: number; flexShrink?: number};
  onPress: () => void;
  children: ReactNode;
}

const TouchArea = (props: PressAreaProps) => (
  <TouchableOpacity {...props} activeOpacity={1} focusable={false} />
);

/** The toolkit's views hand a click handler on to the browser. */
const ClickArea = ({onPress, ...props}: PressAreaProps) => {
  // Without the stop, a click on the content would bubble from the inner area to the outer one and
  // count as a click away.
  const handleClick = (event: Pick<MouseEvent, 'stopPropagation'>) => {
    event.stopPropagation();
    onPress();
  };
  return <View {...props} {...{onClick: handleClick}} />;
};

/** A remote control has nothing to click beside the content with. */
const NoArea = ({children}: PressAreaProps) => children;

const pointerArea = isDesktopBrowser || isWebOS ? ClickArea : NoArea;
/**
 * Mobile is decided first, then the platforms with a pointer. Elsewhere NoArea draws just the
 * children, so the areas' styles and test IDs are absent there.
 */
const PressArea = isMobile ? TouchArea : pointerArea;

const areas = createStyles({outer: {flexGrow: 1}, inner: {flexShrink: 1}});
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({shade: {flexGrow: 1, flexShrink: 1, backgroundColor: popup.overlay.background}}),
);

interface Props {
  onClickAway: () => void;
  style?: ComponentProps<typeof ZelvoAnimated.View>['style'];
  children?: ReactNode;
}

/** Dims what lies below and hears of clicks beside its content. */
export function Overlay({onClickAway, style, children}: Props) {
  const {shade} = useStyles(stylesUpdater);
  return (
    <PressArea testID="overlay_click_away" style={areas.outer} onPress={onClickAway}>
      <ZelvoAnimated.View style={[shade, style]}>
        <PressArea testID="overlay_wrapper" style={areas.inner} onPress={doNothing}>
          {children}
        </PressArea>
      </ZelvoAnimated.View>
    </PressArea>
  );
}
