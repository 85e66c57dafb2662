/*
 * Draws the button of a sub-category, and the blank button that stands in while items load. A
 * click and a press through the ref handle end in the same function, which hands the category to
 * onPress.
 */
import {useImperativeHandle, type Ref} from 'react';
import {ZelvoButton, type ZelvoButtonProps} from '@/components/kit/buttons';
import {MouseAwareView, useHover} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import type {TileHandle} from '@/components/kit/swimlanes';
import {useEffectOnce} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {breadcrumbButtonTheme, breadcrumbButtonWidth} from '../../data/rowHeights';
import type {VodCategory} from '../../data/vodCategory';

const styles = createStyles({
  button: {width: breadcrumbButtonWidth, marginStart: dimensions.mediaTile.frameThickness},
});

interface Props extends Pick<
  ZelvoButtonProps,
  'text' | 'style' | 'focusPriority' | 'staticallyFocused' | 'testID'
> {
  ref?: Ref<TileHandle> | undefined;
  category?: VodCategory | undefined;
  onPress?: ((category: VodCategory) => void) | undefined;
  onMount?: (() => void) | undefined;
}

/** Leads to a sub-category. */
export const BreadcrumbButton = ({
  ref,
  category,
  onPress,
  onMount,
  staticallyFocused = false,
  style,
  ...button
}: Props) => {
  // With a mouse in use, the hovered button looks focused and staticallyFocused is ignored; two
  // buttons could otherwise look focused at once.
  const {hovered, onHoverStateChanged, mouseEnabled} = useHover();
  // Does nothing without a category, which is what makes the placeholder harmless to press.
  const press = () => category && onPress?.(category);
  // There is no check of the focus here: whoever holds the handle must call it for the focused
  // button alone.
  useImperativeHandle(ref, () => ({onPress: press}));
  // Reports the mount once, not in each render.
  useEffectOnce(() => onMount?.());
  return (
    <MouseAwareView onHoverChange={onHoverStateChanged} onClick={press}>
      <ZelvoButton
        {...button}
        theme={breadcrumbButtonTheme}
        textFullWidth={isBigScreen}
        staticallyFocused={mouseEnabled ? hovered : staticallyFocused}
        style={[styles.button, style]}
      />
    </MouseAwareView>
  );
};
BreadcrumbButton.displayName = 'BreadcrumbButton';

/**
 * Passes neither a category nor a text, so it keeps the size and the focus look of a real button.
 */
export const BreadcrumbPlaceholder = ({focused}: {focused: boolean}) => (
  <BreadcrumbButton staticallyFocused={focused} />
);
BreadcrumbPlaceholder.displayName = 'BreadcrumbPlaceholder';
