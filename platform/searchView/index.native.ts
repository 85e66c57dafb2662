/*
 * Wraps the host's search view in a component that can be rendered even without one, drawing
 * nothing then.
 */
import {findNodeHandle, UIManager, type View} from 'react-native';
import {hostView} from '../hostView.native';
import type {SearchViewProps} from './SearchViewProps';

const HostSearchView = hostView<SearchViewProps>('SearchView');

export const hasSearchView = HostSearchView !== undefined;
export const SearchView = HostSearchView ?? (() => null);

/** Answers whether the view was found. */
export function focusSearchKeyboard(view: View | null): boolean {
  const node = findNodeHandle(view);
  // A null view has no node, so no command is sent and the answer is false.
  if (node) UIManager.dispatchViewManagerCommand(node, 'focusKeyboard', []);
  return Boolean(node);
}
