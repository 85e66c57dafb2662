/*
 * Draws a secondary button inside a `TileContainer`, so that it can stand among the tiles of a
 * row. Focus has two modes: either the container takes it, or the row moves it and says so with
 * `staticallyFocused`. `useStaticallyFocused` settles both into one `focused` flag, which the
 * inner button merely displays. The press follows the same split, as the handle given to the row
 * carries an `onPress` of its own.
 */
import {useImperativeHandle, useRef, type Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {TileContainer, type ContainerProps, type InteractiveHandle} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {useFunction, useStaticallyFocused} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {swimlaneHeaderHeight} from './swimlaneHeaderHeight';
import type {TileHandle} from './tiles';

type Props = Pick<ContainerProps, 'focusable' | 'scrollOnFocus' | 'onPress' | 'onFocus'> & {
  ref?: Ref<(InteractiveHandle & TileHandle) | null> | undefined;
  label?: string | undefined;
  /** Given, the tile takes no focus itself: its row moves the focus and presses it. */
  staticallyFocused?: boolean | undefined;
  height?: number | undefined;
  style?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  onMount?: (() => void) | undefined;
};

const styles = createStyles({
  tile: {marginTop: 0, marginLeft: 0, marginRight: 0, width: 'auto', justifyContent: 'center'},
  button: {height: '100%'},
});

/** A button that stands in a row like a tile. */
export const ButtonTile = ({
  ref,
  label,
  focusable: mayTakeFocus = true,
  staticallyFocused,
  height = swimlaneHeaderHeight - dimensions.margins.small,
  style,
  buttonStyle,
  onPress,
  ...containerProps
}: Props) => {
  const container = useRef<InteractiveHandle>(null);
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(mayTakeFocus, staticallyFocused);
  // Presses only while the row has this tile focused, so a row may call it without checking. For a
  // tile that takes the focus itself it does nothing, as the container has `onPress` already.
  const pressFromRow = useFunction(() => {
    if (staticallyFocused) onPress?.();
  });
  // The new object inherits everything from the container's handle and covers only `onPress`,
  // which leaves the container's own handle unchanged. Without a container the ref gets null.
  useImperativeHandle(
    ref,
    () => container.current && Object.assign(Object.create(container.current), {onPress: pressFromRow}),
    [pressFromRow],
  );
  return (
    <TileContainer
      {...containerProps}
      {...{ref: container, focusable, onFocusStateChanged, onPress}}
      testID={`button_tile_${label ? StringUtils.humanCaseToSnakeCase(label) : 'empty'}`}
      style={[styles.tile, {height}, style]}
    >
      <ZelvoButton
        theme={ZelvoButtonTheme.Secondary}
        text={label}
        staticallyFocused={focused}
        style={[styles.button, buttonStyle]}
      />
    </TileContainer>
  );
};
ButtonTile.displayName = 'ButtonTile';
