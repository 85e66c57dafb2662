/*
 * Draws one entry, an item or its placeholder, at the place the layout has given it. Pressing
 * hands the item to the list, while hovering hands over the render index so that the focus can
 * follow the mouse.
 */
import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useMouseAwareProps} from '@/components/kit/focus';
import {isDesktopBrowser} from '@/foundation/platform';
import type {FiniteListProps} from './FiniteListProps';
import type {ListEntry} from './ListLayout';

type Props<Item> = Pick<FiniteListProps<Item>, 'renderItem' | 'renderPlaceholder'> & {
  entry: ListEntry<Item>;
  horizontal: boolean;
  focused: boolean;
  selected: boolean;
  nearViewPort: boolean;
  /** These stay the same for the list's whole life. */
  onPress: (item: Item) => void;
  onHover: (renderIndex: number) => void;
};

/**
 * Chosen once when the module loads, so the same hook runs in each render. Off the desktop the
 * style is passed through and nothing counts as hovered.
 */
const useMouse = isDesktopBrowser
  ? useMouseAwareProps
  : (...[, , , style]: Parameters<typeof useMouseAwareProps>) => ({style, hovered: false});

const ListItem = <Item,>({
  entry: {data, renderIndex, layout, mainAxisPosition},
  horizontal,
  focused,
  selected,
  nearViewPort,
  renderItem,
  renderPlaceholder,
  onPress,
  onHover,
}: Props<Item>) => {
  const {width, height, left = 0, top = 0} = layout;
  // Only the offset across the list places the entry; the one along it is already counted as space
  // behind it.
  const place: StyleProp<ViewStyle> = {
    position: 'absolute',
    start: horizontal ? mainAxisPosition : left,
    top: horizontal ? top : mainAxisPosition,
  };
  const {hovered, ...viewProps} = useMouse(
    () => data !== undefined && onPress(data),
    isHovered => isHovered && onHover(renderIndex),
    undefined,
    place,
  );
  const state = {focused: focused || hovered, size: {width, height}, nearViewPort};
  return (
    <View {...viewProps}>
      {data === undefined ? renderPlaceholder?.(state) : renderItem({...state, item: data, selected})}
    </View>
  );
};

/** One entry of a list, at its place. */
// The type parameter would get lost.
export const FiniteListItemComponent = memo(ListItem) as typeof ListItem;
