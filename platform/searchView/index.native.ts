import {findNodeHandle, requireNativeComponent, UIManager, type View} from 'react-native';
import type {SearchViewProps} from './SearchViewProps';

const name = 'SearchView';

export const hasSearchView = UIManager.hasViewManagerConfig(name);
export const SearchView = hasSearchView ? requireNativeComponent<SearchViewProps>(name) : () => null;

/** Answers whether the view was found. */
export function focusSearchKeyboard(view: View | null): boolean {
  const node = findNodeHandle(view);
  if (node) UIManager.dispatchViewManagerCommand(node, 'focusKeyboard', []);
  return Boolean(node);
}
