/*
 * Wraps an inline back button in a tile that fits the header of a swimlane. The tile works in two
 * ways: it takes the focus itself, or the swimlane keeps the focus and just has it drawn as
 * focused. useStaticallyFocused settles which one applies, and its result drives the container,
 * the look of the button and the handle behind the ref.
 */
import {useImperativeHandle, type Ref} from 'react';
import {TileContainer, type ContainerProps} from '@/components/kit/focus';
import {InlineBackButton} from '@/components/kit/inputs';
import {createStyles} from '@/components/kit/styling';
import {swimlaneHeaderHeight, type TileHandle} from '@/components/kit/swimlanes';
import {useStaticallyFocused} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const styles = createStyles({
  tile: {
    width: 'auto',
    marginTop: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
  },
});

interface Props extends Pick<
  ContainerProps,
  'focusable' | 'scrollOnFocus' | 'style' | 'onPress' | 'onFocus'
> {
  ref?: Ref<TileHandle> | undefined;
  label?: string | undefined;
  staticallyFocused?: boolean | undefined;
  /**
   * Defaults to the height of a swimlane header less a small margin.
   */
  height?: number | undefined;
  onMount?: (() => void) | undefined;
}

/** The way back, among the actions beside the title of a row. */
export const BackButtonTile = ({
  ref,
  label,
  focusable: mayTakeFocus = true,
  staticallyFocused,
  height = swimlaneHeaderHeight - dimensions.margins.small,
  style,
  ...container
}: Props) => {
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(mayTakeFocus, staticallyFocused);
  // Acts only for a tile that cannot take the focus but is drawn as focused, the case in which the
  // swimlane has the keys. A tile with real focus gets its press through the container. Without a
  // dependency list the handle is renewed in each render, so it sees the current focus.
  useImperativeHandle(ref, () => ({
    onPress: () => {
      if (!focusable && focused) container.onPress?.();
    },
  }));
  return (
    <TileContainer
      {...container}
      {...{focusable, onFocusStateChanged}}
      style={[styles.tile, {height}, style]}
      testID={`button_tile_${label ? StringUtils.humanCaseToSnakeCase(label) : 'empty'}`}
    >
      <InlineBackButton text={label} staticallyFocused={focused} />
    </TileContainer>
  );
};
BackButtonTile.displayName = 'BackButtonTile';
